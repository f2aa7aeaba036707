import { store } from '@/core/store/store';
import { getValidRecord } from '@/modules/accounts/validRecord';

import { hasValidURL } from '../expiry';
import { type Fetched, GetFiles } from './GetFiles';

/** What names one file. A whole record of the store may be spread into it. */
type FileReference = {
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
export const guessFileKind = (token?: string): Kind => (getValidRecord(token) ? 'session' : 'prescription');

/**
 * Fetches a file's fresh address, whatever its kind, as the patient record or the account that it belongs to. A kind that
 * has none fails at once.
 */
export function UIFetchByCloudFileType(file: FileReference): Promise<Fetched<Kind>> {
  const { cloudFileType, uploadid, docid, orderid, token, infoOnly } = file;
  if (!canBeFetched(cloudFileType)) return Promise.reject();
  const record = kindsOfAccount.includes(cloudFileType) ? undefined : getValidRecord(token);
  return GetFiles[cloudFileType]({ uploadid, docid, orderid, infoOnly }, record);
}

/** A newly signed address, whatever is known of an older one. */
export async function fetchFileURL(file: FileReference): Promise<string | undefined> {
  const data = await UIFetchByCloudFileType(file);
  // Without its document's id, an ID or a prescription comes in the list of all.
  const listed = 'ids' in data ? data.ids.findLast(({ uploadid }) => uploadid === file.uploadid) : undefined;
  return (listed ?? (data as { url?: string })).url;
}

/** The same, but nothing where none is to be had. */
export const fetchFileURLOrNothing = (file: FileReference) => fetchFileURL(file).catch(() => undefined);

/** The known address while it lasts, else a new one. */
export async function getValidFileURL(file: FileReference): Promise<string | undefined> {
  const known = store.getState().Files.cache.all[file.uploadid ?? ''];
  return hasValidURL(known) ? known.url : fetchFileURLOrNothing(file);
}
