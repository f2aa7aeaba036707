import { io, type Socket } from 'socket.io-client';

import { appConfig } from '@/core/config';
import { retryWithBackoff } from '@/core/reading/retryWithBackoff';
import type { SocketStatus } from '@/core/slices/connection';
import { System } from '@/core/slices/system';
import { store } from '@/core/store/store';

import type { SocketHandler } from './events';

/**
 * The key of the setting that stores whether the server needs the client for Socket.IO 2. A sign-out deletes the
 * setting, and the next connection saves it again.
 */
const settingKey = 'hasOlderSocketServer';

/**
 * A socket that reconnects automatically. Works with servers of Socket.IO 2 and with newer ones. They need different
 * client packages: the v2 client and the v4 client.
 *
 * The v4 client reports when the server is too old for it, so the v2 client takes over. The v2 client can't tell a
 * newer server from a lost connection, so the v4 client takes over after each failed attempt. Listeners stay registered
 * when the client changes.
 */
export class LiveSocket {
  private readonly listeners: [eventName: string, listener: SocketHandler][] = [];
  private usesV2Client = Boolean(store.getState().System.settings[settingKey]);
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
    const createSocket: typeof io = this.usesV2Client ? require('socket.io-client-v2') : io;
    const client = createSocket(appConfig.baseURL, { transports: ['websocket'], autoConnect: false, forceNew: true });
    client.on('connect', () => {
      this.cancelRetries();
      store.dispatch(System.updateSettings(settingKey, this.usesV2Client || undefined));
      this.onStatusChange?.('connected');
    });
    client.on('disconnect', () => this.handleDisconnect());
    client.on('connect_error', (error) => {
      // The v2 client sometimes passes a string instead of an `Error`.
      const errorText = String(error);
      const needsV2Client = errorText.includes('v2.x');
      if (!needsV2Client) {
        this.handleFailedAttempt();
        return;
      }
      this.switchClient();
      this.client.connect();
    });
    // Socket.IO 2 emits this event when the server rejects the connection.
    client.on('error' as string, () => {
      if (!client.connected) this.handleFailedAttempt();
    });
    client.io.on('reconnect_attempt', () => this.onStatusChange?.('reconnecting'));
    for (const [eventName, listener] of this.listeners) client.on(eventName, listener);
    return client;
  }

  private handleFailedAttempt() {
    if (this.usesV2Client) this.switchClient();
    this.handleDisconnect();
  }

  private handleDisconnect() {
    this.onStatusChange?.('disconnected');
    // `active` is true if the v4 client reconnects by itself. The v2 client has no `active`, so always retry: an
    // unnecessary `connect` is harmless.
    const willReconnect = this.client.active;
    if (willReconnect) return;
    this.stopRetrying ??= retryWithBackoff(() => {
      if (!this.client.active) this.client.connect();
    });
  }

  /**
   * Replaces the v2 client with the v4 client, or the other way round. The new client also sends the events that the
   * previous one has buffered.
   */
  private switchClient() {
    const { sendBuffer } = this.client;
    this.usesV2Client = !this.usesV2Client;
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
