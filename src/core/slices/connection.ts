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
  /** Follows the socket. */
  hasInternet: boolean;
};

/** What `updateStatus` can change. */
const connStateTypes = toObjectEnum(['socketConnection', 'internetConnection']);

type Change =
  | { target: typeof connStateTypes.socketConnection; value: SocketStatus }
  | { target: typeof connStateTypes.internetConnection; value: boolean };

export const Connection = {
  updateStatus: (change: Change) => ({ type: 'connection/UPDATE_CONNECTION_STATE', ...change }) as const,
};

const initialState: ConnectionState = { socketConnection: 'connected', internetConnection: true, hasInternet: true };

export const connectionReducer = createReducer<ConnectionState, ActionsOf<typeof Connection>>(initialState, {
  'connection/UPDATE_CONNECTION_STATE': (state, { target, value }) =>
    target === connStateTypes.socketConnection
      ? { ...state, socketConnection: value, hasInternet: value === SOCKET_CONSTANTS.CONNECTED }
      : { ...state, internetConnection: value },
});
