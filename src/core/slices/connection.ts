/*
 * Keeps the state of the socket and of the internet connection in the store.
 * `Connection.updateStatus` creates an action that names its target, and the reducer changes the
 * fields that belong to that target.
 */
import { type ActionsOf, createReducer } from '@/core/store/createReducer';
import { toObjectEnum } from '@/core/values';

const SOCKET_CONSTANTS = {
  CONNECTED: 'connected',
  DISCONNECTED: 'disconnected',
  RECONNECTING: 'reconnecting',
} as const;

export type SocketStatus = (typeof SOCKET_CONSTANTS)[keyof typeof SOCKET_CONSTANTS];

export type ConnectionState = {
  socketConnection: SocketStatus;
  internetConnection: boolean;
  /** Whether the socket is connected. Changes to `internetConnection` don't affect this. */
  hasInternet: boolean;
};

const connStateTypes = toObjectEnum(['socketConnection', 'internetConnection']);

/**
 * The union ties the type of `value` to `target`, so a boolean can't be sent as a socket status.
 */
type StatusUpdate =
  | { target: typeof connStateTypes.socketConnection; value: SocketStatus }
  | { target: typeof connStateTypes.internetConnection; value: boolean };

export const Connection = {
  updateStatus: (update: StatusUpdate) => ({ type: 'connection/UPDATE_CONNECTION_STATE', ...update }) as const,
};

/**
 * The app counts as connected until the first update says otherwise.
 */
const initialState: ConnectionState = { socketConnection: 'connected', internetConnection: true, hasInternet: true };

export const connectionReducer = createReducer<ConnectionState, ActionsOf<typeof Connection>>(initialState, {
  'connection/UPDATE_CONNECTION_STATE': (state, { target, value }) => {
    if (target === connStateTypes.internetConnection) return { ...state, internetConnection: value };
    // `hasInternet` is derived here, so both fields must change together. "reconnecting" makes it
    // false, just like "disconnected".
    return { ...state, socketConnection: value, hasInternet: value === SOCKET_CONSTANTS.CONNECTED };
  },
});
