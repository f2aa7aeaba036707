import { store } from '@/core/store/store';
import { validRecordOf } from '@/modules/accounts/validRecord';

import { hasLiveAddress } from '../expiry';
import { cloudFilesFetch } from './cloudFilesFetch';
import { type Fetched, GetFiles } from './GetFiles';
import type { FetchConfig } from './types';

/** What names one file. A whole record of the store may be spread into it. */
export type FileReference = {
  cloudFileType?: string;
  uploadid?: string;
  docid?: string;
  orderid?: string;
  /** The patient record that got it, if one did. */
  token?: string;
  infoOnly?: boolean;
};

const kinds = ['labresults', 'order', 'orderfile', 'session', 'id', 'prescription', 'attachment', 'educ'] as const;
type Kind = (typeof kinds)[number];

/** Whether the back end gives out addresses for files of this kind. */
const canBeFetched = (cloudFileType?: string): cloudFileType is Kind => kinds.includes(cloudFileType as Kind);

/** These the account itself uploaded or ordered with, whatever record is named beside them. */
const kindsOfAccount: Kind[] = ['id', 'prescription', 'orderfile'];

/** What an attached file is where nothing tells: a doctor's if one of the account's patient records got it. */
export const kindByRecord = (token?: string): Kind => (validRecordOf(token) ? 'session' : 'prescription');

/**
 * Fetches a file's fresh address, whatever its kind, as the patient record or the account that it belongs to. A kind that
 * has none fails at once.
 */
export function UIFetchByCloudFileType(file: FileReference, config?: FetchConfig<Fetched<Kind>>): Promise<void> {
  const { cloudFileType, uploadid, docid, orderid, token, infoOnly } = file;
  if (!canBeFetched(cloudFileType)) return cloudFilesFetch(undefined, file, undefined, config);
  const record = kindsOfAccount.includes(cloudFileType) ? undefined : validRecordOf(token);
  return GetFiles[cloudFileType]({ uploadid, docid, orderid, infoOnly }, record, config);
}

/** An address that works: the known one while it lasts, else a fresh one. Nothing where none is to be had. */
export async function getLiveAddress(file: FileReference): Promise<string | undefined> {
  const known = store.getState().Files.cache.all[file.uploadid ?? ''];
  if (hasLiveAddress(known)) return known.url;
  let address: string | undefined;
  await UIFetchByCloudFileType(file, {
    success({ data }) {
      if ('url' in data) address = data.url;
      // Without its document's id, an ID or a prescription comes in the list of all.
      else if ('ids' in data) address = data.ids.find(({ uploadid }) => uploadid === file.uploadid)?.url;
    },
  });
  return address;
}
