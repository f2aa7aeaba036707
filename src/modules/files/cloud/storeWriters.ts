/*
 * Writes fetched lists and single files to the store, grouped by the token of a patient record or,
 * without one, under the key of the account. Before a file is cached, it gets an expiry that is
 * usually derived from its URL.
 */
import { store } from '@/core/store/store';

import { ACCOUNT_KEY, ALL_CHANNELS } from '../constants';
import { getExpiryValue } from '../expiry';
import type { CloudFileType } from '../kinds';
import type { FileRecord } from '../schemas';
import { Files, type ListedFiles } from '../slice';
import { educUploadIDSeparator } from './educUploadID';
import type { FileAuth } from './types';

/**
 * `typeof null` is also "object", hence the `?.`. A string or an empty token gives undefined,
 * which stands for the account.
 */
export const tokenOf = (auth: FileAuth): string | undefined => (typeof auth === 'object' && auth?.token) || undefined;

type NewList<Kind extends keyof ListedFiles> = {
  type: Kind;
  token?: string;
  channel?: string;
  data: ListedFiles[Kind][];
  shouldCacheItems?: boolean;
};

export function addList<Kind extends keyof ListedFiles>(list: NewList<Kind>): void {
  const { type, token, channel, data, shouldCacheItems = false } = list;
  const lists = { [token || ACCOUNT_KEY]: { [channel || ALL_CHANNELS]: data } };
  store.dispatch(Files.addList({ type, data: lists, shouldCacheItems }));
}

type NewRecords = { type: CloudFileType; token?: string; uploadid?: string; data: FileRecord | FileRecord[] };

/** Keeps one file or several, each with the moment when its address stops working. */
export function addCache({ type, token, uploadid, data }: NewRecords): void {
  // In an array, each file uses its own upload id and the `uploadid` argument is ignored. For a
  // single file, the argument comes first.
  const entries = Array.isArray(data)
    ? data.flatMap((file) => entriesOf(type, file, file.uploadid))
    : entriesOf(type, data, uploadid || data.uploadid);
  store.dispatch(Files.addCache({ token: token || ACCOUNT_KEY, type, pairvalue: Object.fromEntries(entries) }));
}

function entriesOf(type: CloudFileType, reply: FileRecord, uploadid?: string): [string, FileRecord][] {
  // The address is set even where none came, so that an old one never stays on with a new expiry.
  const built = { ...reply, uploadid, url: reply.url, expiry: getExpiryValue(reply.url) };
  // For these two types, the fields of the reply win, so an `uploadid` or `expiry` that it
  // contains is kept.
  const record = type === 'session' || type === 'educ' ? { ...built, ...reply } : built;
  const isWholeMaterial = type === 'educ' && !educUploadIDSeparator(uploadid)[1];
  // Runs last, so the cover's expiry replaces even one from the reply.
  if (isWholeMaterial && reply.coverurl) record.expiry = getExpiryValue(reply.coverurl);
  // Documents get two keys for the same record. A missing key is skipped, so without any key
  // nothing is cached.
  const keys = type === 'id' || type === 'prescription' ? [uploadid, reply.docid] : [uploadid];
  return keys.flatMap((key): [string, FileRecord][] => (key ? [[key, record]] : []));
}
