import { reducerOf } from '@/core/store/reducerOf';

export type ChatState = {
  chatItems: Record<string, unknown>;
  lastFetch: Record<string, unknown>;
  lastTimestamp: Record<string, unknown>;
};

const initialState: ChatState = {
  chatItems: {},
  lastFetch: {},
  lastTimestamp: {},
};

export const Chat = {};

export const chatReducer = reducerOf<ChatState, never>(initialState, {});
