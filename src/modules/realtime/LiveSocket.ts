import { io, type Socket } from 'socket.io-client';

import { appConfig } from '@/core/config';
import { retryWithBackoff } from '@/core/reading/retryWithBackoff';
import type { SocketStatus } from '@/core/slices/connection';
import { System } from '@/core/slices/system';
import { store } from '@/core/store/store';

import type { SocketHandler } from './events';

/** Remembers a server of the older version. A sign-out forgets it, and the next connection notes it again. */
const settingKey = 'hasOlderSocketServer';

/**
 * The live connection, for a Socket.IO server of version 2 as well as for a newer one. Each takes a client of its own.
 * The newer client hears when it has reached an older server; the older one can't tell a newer server from a dead line,
 * so the newer one takes over from it after any failure. Listeners stay.
 */
export class LiveSocket {
  private readonly listeners: [event: string, listener: SocketHandler][] = [];
  private isOlder = Boolean(store.getState().System.settings[settingKey]);
  private client = this.createClient();
  private tell?: (status: SocketStatus) => void;
  private stopTrying?: () => void;

  get connected(): boolean {
    return this.client.connected;
  }

  /** Comes back after each loss, and tells of every change, until it is disconnected. */
  connect(tell: (status: SocketStatus) => void): void {
    this.tell = tell;
    this.client.connect();
  }

  disconnect(): void {
    this.tell = undefined;
    // What waited for a connection goes with the client: it must not go out under the next account.
    this.renewClient();
  }

  emit(event: string, payload: object): void {
    this.client.emit(event, payload);
  }

  on(event: string, listener: SocketHandler): void {
    this.listeners.push([event, listener]);
    this.client.on(event, listener);
  }

  once(event: string, listener: SocketHandler): void {
    const hear: SocketHandler = (payload) => {
      this.off(event, hear);
      listener(payload);
    };
    this.on(event, hear);
  }

  off(event: string, listener: SocketHandler): void {
    const index = this.listeners.findIndex((one) => one[0] === event && one[1] === listener);
    if (index >= 0) this.listeners.splice(index, 1);
    this.client.off(event, listener);
  }

  private createClient(): Socket {
    const create: typeof io = this.isOlder ? require('socket.io-client-v2') : io;
    const client = create(appConfig.baseURL, { transports: ['websocket'], autoConnect: false, forceNew: true });
    client.on('connect', () => {
      this.stopTryingNow();
      store.dispatch(System.updateSettings(settingKey, this.isOlder || undefined));
      this.tell?.('connected');
    });
    client.on('disconnect', () => this.onLost());
    client.on('connect_error', (failure) => {
      // The older client tells of some failures by a plain text.
      if (!String(failure).includes('v2.x')) return this.onFailure();
      this.changeOver();
      this.client.connect();
    });
    // The older client's word for a server that refuses it.
    client.on('error' as string, () => client.connected || this.onFailure());
    client.io.on('reconnect_attempt', () => this.tell?.('reconnecting'));
    for (const [event, listener] of this.listeners) client.on(event, listener);
    return client;
  }

  private onFailure() {
    if (this.isOlder) this.changeOver();
    this.onLost();
  }

  private onLost() {
    this.tell?.('disconnected');
    // The client comes back by itself from a lost line, but not once the server has ended or refused the connection.
    // The older one doesn't tell, and takes no harm from one more call.
    const connect = () => void (this.client.active || this.client.connect());
    if (!this.client.active) this.stopTrying ??= retryWithBackoff(connect);
  }

  private changeOver() {
    const { sendBuffer } = this.client;
    this.isOlder = !this.isOlder;
    this.renewClient();
    this.client.sendBuffer = sendBuffer;
  }

  private renewClient() {
    this.stopTryingNow();
    this.client.off();
    this.client.disconnect();
    this.client = this.createClient();
  }

  private stopTryingNow() {
    this.stopTrying?.();
    this.stopTrying = undefined;
  }
}
