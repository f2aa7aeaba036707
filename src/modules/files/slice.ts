import { type ActionsOf, createReducer } from '@/core/store/createReducer';

import type { CloudFileType } from './kinds';
import type { EducMaterial, FileRecord, LabResult, ReceivedFile, UploadedDocument } from './schemas';

/** By patient record, or "account" for what belongs to none, then by channel: "all" is everything. */
type Lists<File> = Record<string, Record<string, File[]>>;

/** By upload id; IDs and prescriptions also by their document's id. */
export type Records = Record<string, FileRecord>;

/** Single files: all of them together, and each kind by patient record or "account". */
type Cache = { all: Records } & Partial<Record<CloudFileType, Record<string, Records>>>;

export type ListedFiles = {
  id: UploadedDocument;
  prescription: UploadedDocument;
  session: ReceivedFile;
  labresults: LabResult;
  educ: EducMaterial;
};

export type FilesState = {
  id: Lists<UploadedDocument>;
  prescription: Lists<UploadedDocument>;
  session: Lists<ReceivedFile>;
  labresults: Lists<LabResult>;
  educ?: Lists<EducMaterial>;
  cache: Cache;
};

const initialState: FilesState = {
  id: {},
  prescription: {},
  session: {},
  labresults: {},
  cache: { all: {}, attachment: {}, id: {}, session: {}, labresults: {} },
};

/** A file that is shared again is known only among so many of the newest. */
const repeatWindow = 10;

export const Files = {
  /** Takes the lists of one kind, each in place of the one before it. */
  addList: <Kind extends keyof ListedFiles>(payload: {
    type: Kind;
    data?: Lists<ListedFiles[Kind]>;
    shouldCacheItems?: boolean;
  }) => ({ type: 'files/ADD_LIST', payload }) as const,
  addCache: (payload: { token: string; type: CloudFileType; pairvalue: Records }) =>
    ({ type: 'files/ADD_CACHE', payload }) as const,
  /** A file that was shared just now. */
  addToStart: (payload: ReceivedFile | undefined, fileType: 'session', channel: string) =>
    ({ type: 'files/ADD_TO_START', payload, fileType, channel }) as const,
};

export const filesReducer = createReducer<FilesState, ActionsOf<typeof Files>>(initialState, {
  'files/ADD_LIST': (state, { payload: { type, data, shouldCacheItems } }) => {
    if (!data) return state;
    const known: Lists<unknown> = state[type] ?? {};
    const renewed = Object.entries(data).map(([token, channels]) => [token, { ...known[token], ...channels }]);
    const cache = shouldCacheItems ? withRecords(state.cache, type, recordsIn(data)) : state.cache;
    return { ...state, [type]: { ...known, ...Object.fromEntries(renewed) }, cache };
  },
  'files/ADD_CACHE': (state, { payload: { token, type, pairvalue } }) => ({
    ...state,
    cache: withRecords(state.cache, type, [[token, Object.entries(pairvalue)]]),
  }),
  'files/ADD_TO_START': (state, { payload: file, fileType, channel }) => {
    if (!file?.token) return state;
    const channels = state[fileType][file.token];
    const list = channels?.[channel] ?? [];
    if (file.uploadid && list.slice(0, repeatWindow).some(({ uploadid }) => uploadid === file.uploadid)) return state;
    return { ...state, [fileType]: { ...state[fileType], [file.token]: { ...channels, [channel]: [file, ...list] } } };
  },
});

type Keyed = [key: string, file: FileRecord];
type ByToken = [token: string, files: Keyed[]][];

const recordsIn = (lists: Lists<FileRecord>): ByToken =>
  Object.entries(lists).map(([token, channels]) => [
    token,
    Object.values(channels)
      .flat()
      .flatMap((file): Keyed[] => (file.uploadid ? [[file.uploadid, file]] : [])),
  ]);

/** Field by field over what is known. Each table is copied once, since a poll may bring thousands of files. */
function withRecords(cache: Cache, type: CloudFileType, byToken: ByToken): Cache {
  const all = { ...cache.all };
  const ofKind = { ...cache[type] };
  for (const [token, files] of byToken) {
    const ofToken = { ...ofKind[token] };
    for (const [key, file] of files) {
      ofToken[key] = { ...ofToken[key], ...file };
      if (file.uploadid) all[file.uploadid] = { ...all[file.uploadid], ...file, token };
    }
    ofKind[token] = ofToken;
  }
  return { ...cache, all, [type]: ofKind };
}
