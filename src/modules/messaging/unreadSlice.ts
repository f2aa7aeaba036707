import { reducerOf } from '@/core/store/reducerOf';

export type UnreadState = {
  unreadCount: Record<string, number>;
  lastReadItem: Record<string, string>;
};

const initialState: UnreadState = {
  unreadCount: {},
  lastReadItem: {},
};

export const Unread = {};

export const unreadReducer = reducerOf<UnreadState, never>(initialState, {});
