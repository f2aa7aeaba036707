import { appVersions } from '@/core/config';
import { logCrash } from '@/core/logging/logging';
import { GetAccessToken, getValidAccountTokens } from '@/core/requests/account';
import { anything, id, objectOf, textOrNumber } from '@/core/schemas/schema';
import { Connection, type SocketStatus } from '@/core/slices/connection';
import { store } from '@/core/store/store';
import type { TokenObject } from '@/core/tokenObject';
import { getVersionFromStore } from '@/core/version/versionCheck';
import { Chat } from '@/modules/messaging/chatSlice';

import { type SocketHandler, USER } from './events';
import { socketHandlerLoaders } from './handlers';
import type { LiveSocket } from './LiveSocket';
import type { StatsMonitor } from './StatsMonitor';

/** The socket's status can change several times in a row. Only a status that lasts this long is saved in the store. */
const statusDelayMs = 100;
/**
 * After a connect, many timestamps arrive at once. The app saves them together after this time without a new timestamp.
 */
const timestampsDelayMs = 2000;

/** The time of the last chat message, by the token of the patient record. */
type MessageTimestamps = Record<string, string | number>;

/** The response to `joinRoom`. `status` is false if the back end has rejected the request. */
const joinResponseSchema = objectOf({ token: id, status: anything, lastMessageTimestamp: textOrNumber });

/**
 * Joins the room of the account or of a patient record. The back end only sends the events of a room to its members.
 */
function joinRoom(socket: LiveSocket, eventName: 'join' | 'joinaccount', token?: string | null): void {
  // A disconnected client would send this event after the reconnect. But `connect` joins all rooms then, so the room
  // would be joined twice.
  if (!socket.connected) return;
  socket.emit(eventName, { token, user: USER, appVersion: appVersions.internalVersion });
}

/** Subscribes to the events of these patient records (each is a patient's data at one doctor). */
export function joinValidTokens(socket: LiveSocket, patientRecords: TokenObject[]): void {
  for (const { accesstoken } of patientRecords) joinRoom(socket, 'join', accesstoken);
}

function saveSocketStatus(status: SocketStatus): void {
  if (store.getState().Connection.socketConnection === status) return;
  store.dispatch(Connection.updateStatus({ target: 'socketConnection', value: status }));
}

function saveTimestamps(timestamps: MessageTimestamps): void {
  const { lastTimestamp: savedTimestamps } = store.getState().Chat;
  const isUnchanged = Object.entries(timestamps).every(([token, timestamp]) => savedTimestamps[token] === timestamp);
  if (!isUnchanged) store.dispatch(Chat.updateLastTimestampMultiple({ ...timestamps }));
}

/**
 * Connects the socket, and registers the handlers of all events that the app handles on every screen. The returned
 * function removes the handlers and disconnects the socket.
 */
export function connect(socket: LiveSocket, pingMonitor: StatsMonitor): () => void {
  const timestamps: MessageTimestamps = {};
  let statusTimer: ReturnType<typeof setTimeout> | undefined;
  let timestampsTimer: ReturnType<typeof setTimeout> | undefined;

  const handleStatusChange = (status: SocketStatus) => {
    clearTimeout(statusTimer);
    // Cancel the pending save, because the back end sends all message timestamps again after each connect.
    clearTimeout(timestampsTimer);
    statusTimer = setTimeout(() => saveSocketStatus(status), statusDelayMs);
  };

  const handleJoinResponse: SocketHandler = (payload) => {
    const response = joinResponseSchema(payload);
    if (!response?.status || !response.token || !response.lastMessageTimestamp) return;
    timestamps[response.token] = response.lastMessageTimestamp;
    clearTimeout(timestampsTimer);
    timestampsTimer = setTimeout(() => saveTimestamps(timestamps), timestampsDelayMs);
  };

  const handlers: [eventName: string, handler: SocketHandler][] = [
    ['status', handleJoinResponse],
    ['tokenping', pingMonitor.onPing],
    ['tokenpong', pingMonitor.onPong],
  ];
  for (const [eventName, loadHandler] of Object.entries(socketHandlerLoaders)) {
    handlers.push([eventName, createSafeHandler(eventName, loadHandler)]);
  }

  for (const [eventName, handler] of handlers) socket.on(eventName, handler);
  socket.connect((status) => {
    handleStatusChange(status);
    if (status !== 'connected') return;
    // Checks for a newer version of the app. If that fails, the next connect checks again.
    getVersionFromStore().catch(() => {});
    joinRoom(socket, 'joinaccount', GetAccessToken());
    joinValidTokens(socket, getValidAccountTokens());
  });

  return () => {
    for (const [eventName, handler] of handlers) socket.off(eventName, handler);
    socket.disconnect();
    clearTimeout(statusTimer);
    clearTimeout(timestampsTimer);
    pingMonitor.stop();
    // Don't save "disconnected", because the app would then show that the phone is offline.
    saveSocketStatus('connected');
  };
}

/** Creates a handler that logs errors instead of throwing them, so that the other listeners of the event still run. */
function createSafeHandler(eventName: string, loadHandler: () => SocketHandler): SocketHandler {
  return async (payload) => {
    try {
      const handleEvent = loadHandler();
      await handleEvent(payload);
    } catch (error) {
      logCrash('SOCKET', eventName)(error);
    }
  };
}
