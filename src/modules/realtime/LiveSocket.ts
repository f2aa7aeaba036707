import { io, type Socket } from 'socket.io-client';

import { appConfig } from '@/core/config';
import { retryWithBackoff } from '@/core/reading/retryWithBackoff';
import type { SocketStatus } from '@/core/slices/connection';
import { System } from '@/core/slices/system';
import { store } from '@/core/store/store';

import type { SocketHandler } from './events';

/**
 * The key of the setting that stores whether the server needs the older client. A sign-out deletes the setting, and the
 * next connection saves it again.
 */
const settingKey = 'hasOlderSocketServer';

/**
 * A socket that reconnects automatically. Works with servers of Socket.IO version 2 and with newer ones, which need
 * different client packages.
 *
 * The newer client reports when the server is too old for it, so the older client takes over. The older client can't
 * tell a newer server from a lost connection, so the newer client takes over after each failed attempt. Listeners stay
 * registered when the client changes.
 */
export class LiveSocket {
  private readonly listeners: [eventName: string, listener: SocketHandler][] = [];
  private isOlderClient = Boolean(store.getState().System.settings[settingKey]);
  private client = this.createClient();
  private onStatusChange?: (status: SocketStatus) => void;
  private stopRetrying?: () => void;

  get connected(): boolean {
    return this.client.connected;
  }

  /** Connects, and reconnects after each lost connection until `disconnect` is called. */
  connect(onStatusChange: (status: SocketStatus) => void): void {
    this.onStatusChange = onStatusChange;
    this.client.connect();
  }

  disconnect(): void {
    this.onStatusChange = undefined;
    // The client can still contain events that it hasn't sent. Replace the client, so that it doesn't send these events
    // after another account has signed in.
    this.replaceClient();
  }

  emit(eventName: string, payload: object): void {
    this.client.emit(eventName, payload);
  }

  on(eventName: string, listener: SocketHandler): void {
    this.listeners.push([eventName, listener]);
    this.client.on(eventName, listener);
  }

  once(eventName: string, listener: SocketHandler): void {
    const handleFirstEvent: SocketHandler = (payload) => {
      this.off(eventName, handleFirstEvent);
      listener(payload);
    };
    this.on(eventName, handleFirstEvent);
  }

  off(eventName: string, listener: SocketHandler): void {
    const index = this.listeners.findIndex(
      ([registeredName, registeredListener]) => registeredName === eventName && registeredListener === listener,
    );
    if (index >= 0) this.listeners.splice(index, 1);
    this.client.off(eventName, listener);
  }

  private createClient(): Socket {
    const createSocket: typeof io = this.isOlderClient ? require('socket.io-client-v2') : io;
    const client = createSocket(appConfig.baseURL, { transports: ['websocket'], autoConnect: false, forceNew: true });
    client.on('connect', () => {
      this.cancelRetries();
      store.dispatch(System.updateSettings(settingKey, this.isOlderClient || undefined));
      this.onStatusChange?.('connected');
    });
    client.on('disconnect', () => this.handleDisconnect());
    client.on('connect_error', (error) => {
      // The newer client reports an older server with this text. `error.message` can be missing, because the errors of
      // the older client can be plain strings.
      const isOlderServer = String(error).includes('v2.x');
      if (!isOlderServer) {
        this.handleFailedAttempt();
        return;
      }
      this.switchClient();
      this.client.connect();
    });
    // The older client emits this event when the server rejects the connection.
    client.on('error' as string, () => {
      if (!client.connected) this.handleFailedAttempt();
    });
    client.io.on('reconnect_attempt', () => this.onStatusChange?.('reconnecting'));
    for (const [eventName, listener] of this.listeners) client.on(eventName, listener);
    return client;
  }

  private handleFailedAttempt() {
    if (this.isOlderClient) this.switchClient();
    this.handleDisconnect();
  }

  private handleDisconnect() {
    this.onStatusChange?.('disconnected');
    // After a lost connection, the client reconnects automatically, and is `active` while it tries. If the server has
    // ended or rejected the connection, the client doesn't reconnect. The client for Socket.IO 2 is never `active`, so
    // the code below always calls its `connect`. An unnecessary call does no harm.
    if (this.client.active) return;
    this.stopRetrying ??= retryWithBackoff(() => {
      if (!this.client.active) this.client.connect();
    });
  }

  /**
   * Replaces the older client with the newer client, or the other way round. The new client also sends the events that
   * are waiting for a connection.
   */
  private switchClient() {
    const { sendBuffer } = this.client;
    this.isOlderClient = !this.isOlderClient;
    this.replaceClient();
    this.client.sendBuffer = sendBuffer;
  }

  private replaceClient() {
    this.cancelRetries();
    this.client.off();
    this.client.disconnect();
    this.client = this.createClient();
  }

  private cancelRetries() {
    this.stopRetrying?.();
    this.stopRetrying = undefined;
  }
}
