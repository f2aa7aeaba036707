import { reducerOf } from '@/core/store/reducerOf';

export type FilesState = {
  id: Record<string, unknown>;
  prescription: Record<string, unknown>;
  session: Record<string, unknown>;
  labresults: Record<string, unknown>;
  cache: Record<string, Record<string, unknown>>;
};

const initialState: FilesState = {
  id: {},
  prescription: {},
  session: {},
  labresults: {},
  cache: { all: {}, attachment: {}, id: {}, session: {}, labresults: {} },
};

export const Files = {};

export const filesReducer = reducerOf<FilesState, never>(initialState, {});
