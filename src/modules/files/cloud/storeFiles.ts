import { store } from '@/core/store/store';

import { ACCOUNT_KEY, ALL_FILES } from '../constants';
import { getExpiryValue } from '../expiry';
import type { CloudFileType } from '../kinds';
import type { FileRecord } from '../schemas';
import { Files, type ListedFiles } from '../slice';
import { educUploadIDSeparator } from './educUploadID';
import type { FileAuth } from './types';

export function getPatientToken(auth: FileAuth): string | undefined {
  // A string is the token of a booking request, and not of a patient record.
  const patientRecord = typeof auth === 'object' ? auth : undefined;
  return patientRecord?.token || undefined;
}

type NewList<FileType extends keyof ListedFiles> = {
  type: FileType;
  /** The patient record to which the files belong. By default, they belong to the account. */
  token?: string;
  /** The chat, the lab order or the type of identity card to which the list is limited. By default, lists all files. */
  channel?: string;
  data: ListedFiles[FileType][];
  shouldCacheItems?: boolean;
};

/** Replaces the stored list that has the same `type`, `token` and `channel`. */
export function addList<FileType extends keyof ListedFiles>(newList: NewList<FileType>): void {
  const { type, token, channel, data, shouldCacheItems = false } = newList;
  const lists = { [token || ACCOUNT_KEY]: { [channel || ALL_FILES]: data } };
  store.dispatch(Files.addList({ type, data: lists, shouldCacheItems }));
}

type NewFiles = { type: CloudFileType; token?: string; uploadid?: string; data: FileRecord | FileRecord[] };

export function addCache({ type, token, uploadid, data }: NewFiles): void {
  const cacheEntries = Array.isArray(data)
    ? data.flatMap((file) => createCacheEntries(type, file, file.uploadid))
    : createCacheEntries(type, data, uploadid || data.uploadid);
  store.dispatch(Files.addCache({ token: token || ACCOUNT_KEY, type, pairvalue: Object.fromEntries(cacheEntries) }));
}

/** Identity cards and prescriptions are cached twice: by upload id and by `docid`. */
function createCacheEntries(type: CloudFileType, file: FileRecord, uploadid?: string): [string, FileRecord][] {
  const fileToCache = addCacheFields(type, file, uploadid);
  const hasDocumentId = type === 'id' || type === 'prescription';
  const cacheKeys = hasDocumentId ? [uploadid, file.docid] : [uploadid];
  return cacheKeys.flatMap((key): [string, FileRecord][] => (key ? [[key, fileToCache]] : []));
}

/** For these types, the app keeps the `uploadid` and the `expiry` of the response instead of its own values. */
const shouldKeepIdAndExpiry = (type: CloudFileType) => type === 'session' || type === 'educ';

function addCacheFields(type: CloudFileType, file: FileRecord, uploadid?: string): FileRecord {
  const idFromResponse = shouldKeepIdAndExpiry(type) ? file.uploadid : undefined;
  return {
    ...file,
    uploadid: idFromResponse ?? uploadid,
    // Set `url` even if it is undefined. Otherwise, the cached file would keep its old URL with the new `expiry`.
    url: file.url,
    expiry: getCacheExpiry(type, file, uploadid),
  };
}

/** Returns the time at which the file's URL expires. For an educational material, the cover image's URL counts. */
function getCacheExpiry(type: CloudFileType, file: FileRecord, uploadid?: string): number {
  // The upload id of a single file in a material contains a file key, but the id of the material doesn't.
  const [, fileKey] = educUploadIDSeparator(uploadid);
  const isMaterial = type === 'educ' && !fileKey;
  if (isMaterial && file.coverurl) return getExpiryValue(file.coverurl);
  if (shouldKeepIdAndExpiry(type) && file.expiry !== undefined) return file.expiry;
  return getExpiryValue(file.url);
}
