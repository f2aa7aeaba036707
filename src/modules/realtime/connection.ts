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
import { socketHandlers } from './handlers';
import type { LiveSocket } from './LiveSocket';
import type { StatsMonitor } from './StatsMonitor';

/** In milliseconds: only the last of a burst reaches the store. */
const statusPause = 100;
const timestampPause = 2000;

const joined = objectOf({ token: id, status: anything, lastMessageTimestamp: textOrNumber });

function join(socket: LiveSocket, event: 'join' | 'joinaccount', token?: string | null): void {
  // The client would store it up, and send it beside the joins of the next connection.
  if (socket.connected) socket.emit(event, { token, user: USER, appVersion: appVersions.internalVersion });
}

export function joinValidTokens(socket: LiveSocket, records: TokenObject[]): void {
  for (const { accesstoken } of records) join(socket, 'join', accesstoken);
}

function updateSocketStatus(value: SocketStatus): void {
  if (store.getState().Connection.socketConnection === value) return;
  store.dispatch(Connection.updateStatus({ target: 'socketConnection', value }));
}

function saveTimestamps(announced: Record<string, string | number>): void {
  const { lastTimestamp } = store.getState().Chat;
  if (Object.entries(announced).every(([token, time]) => lastTimestamp[token] === time)) return;
  store.dispatch(Chat.updateLastTimestampMultiple({ ...announced }));
}

/** Connects, with all that the app hears wherever the patient is, and gives the function that ends both. */
export function connect(socket: LiveSocket, pingMonitor: StatsMonitor): () => void {
  const announced: Record<string, string | number> = {};
  let statusReport: ReturnType<typeof setTimeout> | undefined;
  let timestampSave: ReturnType<typeof setTimeout> | undefined;

  const report = (status: SocketStatus) => {
    clearTimeout(statusReport);
    clearTimeout(timestampSave);
    statusReport = setTimeout(updateSocketStatus, statusPause, status);
  };

  const own: Record<string, SocketHandler> = {
    status(payload) {
      const room = joined(payload);
      if (!room?.status || !room.token || !room.lastMessageTimestamp) return;
      announced[room.token] = room.lastMessageTimestamp;
      clearTimeout(timestampSave);
      timestampSave = setTimeout(saveTimestamps, timestampPause, announced);
    },
    tokenping: pingMonitor.onPing,
    tokenpong: pingMonitor.onPong,
  };
  const ofFeatures = Object.entries(socketHandlers).map(([event, load]) => [event, guarded(event, load)] as const);
  const handlers = [...Object.entries(own), ...ofFeatures];

  for (const [event, handler] of handlers) socket.on(event, handler);
  socket.connect((status) => {
    report(status);
    if (status !== 'connected') return;
    getVersionFromStore().catch(() => {});
    join(socket, 'joinaccount', GetAccessToken());
    joinValidTokens(socket, getValidAccountTokens());
  });

  return () => {
    for (const [event, handler] of handlers) socket.off(event, handler);
    socket.disconnect();
    clearTimeout(statusReport);
    clearTimeout(timestampSave);
    pingMonitor.stop();
    // Whoever has signed out isn't offline.
    updateSocketStatus('connected');
  };
}

/** One event that goes wrong costs neither the app nor the event's other listeners. */
const guarded =
  (event: string, load: () => SocketHandler): SocketHandler =>
  async (payload) => {
    try {
      await load()(payload);
    } catch (failure) {
      logCrash('SOCKET', event)(failure);
    }
  };
