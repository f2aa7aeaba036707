import { type ActionsOf, createReducer } from '@/core/store/createReducer';

import type { CloudFileType } from './kinds';
import type { EducMaterial, FileRecord, LabResult, ReceivedFile, UploadedDocument } from './schemas';

/**
 * Lists of files, first by token, then by channel.
 *
 * - The token identifies the patient record (a patient's data at one doctor) to which the files belong. For files that
 *   belong to no patient record, the token is "account".
 * - The channel is for example a chat or an ID type. For the list of all files, the channel is "all".
 */
type FileLists<File> = Record<string, Record<string, File[]>>;

/** Files by upload id. Identity cards and prescriptions are also stored by their `docid`. */
export type FilesByKey = Record<string, FileRecord>;

/**
 * `all` contains files of every type. Each other field contains the files of one type, by the token of their patient
 * record.
 */
type FileCache = { all: FilesByKey } & Partial<Record<CloudFileType, Record<string, FilesByKey>>>;

export type ListedFiles = {
  id: UploadedDocument;
  prescription: UploadedDocument;
  session: ReceivedFile;
  labresults: LabResult;
  educ: EducMaterial;
};

export type FilesState = {
  id: FileLists<UploadedDocument>;
  prescription: FileLists<UploadedDocument>;
  session: FileLists<ReceivedFile>;
  labresults: FileLists<LabResult>;
  educ?: FileLists<EducMaterial>;
  cache: FileCache;
};

const initialState: FilesState = {
  id: {},
  prescription: {},
  session: {},
  labresults: {},
  cache: { all: {}, attachment: {}, id: {}, session: {}, labresults: {} },
};

/** To avoid duplicates, a new file is compared with this number of files at the start of its list. */
const duplicateCheckCount = 10;

export const Files = {
  /** Replaces the previous lists. With `shouldCacheItems`, also merges the files into the cache. */
  addList: <FileType extends keyof ListedFiles>(payload: {
    type: FileType;
    data?: FileLists<ListedFiles[FileType]>;
    shouldCacheItems?: boolean;
  }) => ({ type: 'files/ADD_LIST', payload }) as const,
  addCache: (payload: { token: string; type: CloudFileType; pairvalue: FilesByKey }) =>
    ({ type: 'files/ADD_CACHE', payload }) as const,
  addToStart: (payload: ReceivedFile | undefined, fileType: 'session', channel: string) =>
    ({ type: 'files/ADD_TO_START', payload, fileType, channel }) as const,
};

export const filesReducer = createReducer<FilesState, ActionsOf<typeof Files>>(initialState, {
  'files/ADD_LIST': (state, { payload: { type, data, shouldCacheItems } }) => {
    if (!data) return state;
    const storedLists: FileLists<unknown> = state[type] ?? {};
    const updatedEntries = Object.entries(data).map(([ownerToken, newLists]) => [
      ownerToken,
      { ...storedLists[ownerToken], ...newLists },
    ]);
    const cache = shouldCacheItems ? mergeIntoCache(state.cache, type, createCacheUpdates(data)) : state.cache;
    return { ...state, [type]: { ...storedLists, ...Object.fromEntries(updatedEntries) }, cache };
  },
  'files/ADD_CACHE': (state, { payload: { token: ownerToken, type, pairvalue: filesByKey } }) => ({
    ...state,
    cache: mergeIntoCache(state.cache, type, [{ ownerToken, fileEntries: Object.entries(filesByKey) }]),
  }),
  'files/ADD_TO_START': (state, { payload: newFile, fileType, channel }) => {
    if (!newFile?.token) return state;
    const storedLists = state[fileType][newFile.token];
    const storedFiles = storedLists?.[channel] ?? [];
    const newestFiles = storedFiles.slice(0, duplicateCheckCount);
    const isDuplicate = !!newFile.uploadid && newestFiles.some(({ uploadid }) => uploadid === newFile.uploadid);
    if (isDuplicate) return state;
    const updatedLists = { ...storedLists, [channel]: [newFile, ...storedFiles] };
    return { ...state, [fileType]: { ...state[fileType], [newFile.token]: updatedLists } };
  },
});

type FileEntry = [key: string, file: FileRecord];
/** `ownerToken` is the token of a patient record, or "account". */
type CacheUpdate = { ownerToken: string; fileEntries: FileEntry[] };

const createCacheUpdates = (lists: FileLists<FileRecord>): CacheUpdate[] =>
  Object.entries(lists).map(([ownerToken, listsOfOwner]) => {
    const files = Object.values(listsOfOwner).flat();
    const fileEntries: FileEntry[] = [];
    for (const file of files) {
      if (file.uploadid) fileEntries.push([file.uploadid, file]);
    }
    return { ownerToken, fileEntries };
  });

/** Copies the cache only once for all updates, because a refresh can return thousands of files. */
const mergeIntoCache = (cache: FileCache, type: CloudFileType, updates: CacheUpdate[]): FileCache => ({
  ...cache,
  all: mergeByUploadId(cache.all, updates),
  [type]: mergeByOwner(cache[type], updates),
});

function mergeByUploadId(cachedFiles: FilesByKey, updates: CacheUpdate[]): FilesByKey {
  const mergedFiles = { ...cachedFiles };
  for (const { ownerToken, fileEntries } of updates) {
    for (const [, file] of fileEntries) {
      const { uploadid } = file;
      if (uploadid) mergedFiles[uploadid] = { ...mergedFiles[uploadid], ...file, token: ownerToken };
    }
  }
  return mergedFiles;
}

function mergeByOwner(cachedFiles: Record<string, FilesByKey> = {}, updates: CacheUpdate[]) {
  const filesByOwner = { ...cachedFiles };
  for (const { ownerToken, fileEntries } of updates) {
    const mergedFiles = { ...filesByOwner[ownerToken] };
    for (const [key, file] of fileEntries) mergedFiles[key] = { ...mergedFiles[key], ...file };
    filesByOwner[ownerToken] = mergedFiles;
  }
  return filesByOwner;
}
