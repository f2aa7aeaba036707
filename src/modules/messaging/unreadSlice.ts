import { type ActionsOf, reducerOf } from '@/core/store/reducerOf';

export type UnreadState = {
  unreadCount: Record<string, number>;
  /** The newest that the patient has seen; of a list that only counts, its length then. */
  lastReadItem: Record<string, string | number>;
};

const initialState: UnreadState = {
  unreadCount: {},
  lastReadItem: {},
};

export const Unread = {
  updateUnreadData: (payload: UnreadState) => ({ type: 'unread/UPDATE_UNREAD_DATA', payload }) as const,
  updateUnreadCount: (payload: UnreadState['unreadCount']) =>
    ({ type: 'unread/UPDATE_UNREAD_COUNT', payload }) as const,
};

// COMING: increaseUnreadCountOnly, for "chat/UPDATEORADD__MESSAGEITEM", "files/ADD_LIST" and "files/ADD_TO_START"
export const unreadReducer = reducerOf<UnreadState, ActionsOf<typeof Unread>>(initialState, {
  'unread/UPDATE_UNREAD_DATA': (state, { payload: { unreadCount, lastReadItem } }) => ({
    unreadCount: { ...state.unreadCount, ...unreadCount },
    lastReadItem: { ...state.lastReadItem, ...lastReadItem },
  }),
  'unread/UPDATE_UNREAD_COUNT': (state, { payload }) => ({
    ...state,
    unreadCount: { ...state.unreadCount, ...payload },
  }),
});
