import { type ActionsOf, reducerOf } from '@/core/store/reducerOf';

import type { EducMaterial, LabResult, ReceivedFile } from './replies';

/** By patient record, or "account" for what belongs to none, then by channel: "all" is everything. */
type Lists<File> = Record<string, Record<string, File[]>>;

export type FilesState = {
  id: Record<string, unknown>;
  prescription: Record<string, unknown>;
  session: Lists<ReceivedFile>;
  labresults: Lists<LabResult>;
  educ?: Lists<EducMaterial>;
  cache: Record<string, Record<string, unknown>>;
};

const initialState: FilesState = {
  id: {},
  prescription: {},
  session: {},
  labresults: {},
  cache: { all: {}, attachment: {}, id: {}, session: {}, labresults: {} },
};

type NewLists = Pick<FilesState, 'session' | 'labresults' | 'educ'>;

export const Files = {
  /** Takes the lists of one kind, each in place of the one before it. */
  addList: <Kind extends keyof NewLists>(payload: { type: Kind; data: Required<NewLists>[Kind] }) =>
    ({ type: 'files/ADD_LIST', payload }) as const,
};

export const filesReducer = reducerOf<FilesState, ActionsOf<typeof Files>>(initialState, {
  'files/ADD_LIST': (state, { payload: { type, data } }) => {
    const known: Lists<unknown> = state[type] ?? {};
    const renewed = Object.entries(data).map(([token, channels]) => [token, { ...known[token], ...channels }]);
    return { ...state, [type]: { ...known, ...Object.fromEntries(renewed) } };
  },
});
