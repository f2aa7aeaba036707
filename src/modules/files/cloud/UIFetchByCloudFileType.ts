import { store } from '@/core/store/store';

import { hasLiveAddress } from '../expiry';
import { cloudFilesFetch } from './cloudFilesFetch';
import { type Fetched, GetFiles } from './GetFiles';
import type { FetchConfig, FileAuth } from './types';

/** What names one file. A whole record of the store may be spread into it. */
export type FileReference = {
  cloudFileType?: string;
  uploadid?: string;
  docid?: string;
  orderid?: string;
  tokenObject?: FileAuth;
  infoOnly?: boolean;
};

const kinds = ['labresults', 'order', 'orderfile', 'session', 'id', 'prescription', 'attachment', 'educ'] as const;
type Kind = (typeof kinds)[number];

/** Whether the back end gives out addresses for files of this kind. */
const canBeFetched = (cloudFileType?: string): cloudFileType is Kind => kinds.includes(cloudFileType as Kind);

/** Fetches a file's fresh address, whatever its kind. A kind that has none fails at once. */
export function UIFetchByCloudFileType(file: FileReference, config?: FetchConfig<Fetched<Kind>>): Promise<void> {
  const { cloudFileType, uploadid, docid, orderid, tokenObject, infoOnly } = file;
  if (!canBeFetched(cloudFileType)) return cloudFilesFetch(undefined, file, tokenObject, config);
  const isOfAccount = cloudFileType === 'id' || cloudFileType === 'prescription';
  return GetFiles[cloudFileType]({ uploadid, docid, orderid, infoOnly }, isOfAccount ? undefined : tokenObject, config);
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
