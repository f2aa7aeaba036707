import { store } from '@/core/store/store';
import { getValidRecord } from '@/modules/accounts/validRecord';

import { hasValidURL } from '../expiry';
import { type FetchableFileType, type FetchedData, GetFiles } from './GetFiles';

/** Identifies one file. Callers can also pass a whole file from the store. */
type FileReference = {
  cloudFileType?: string;
  uploadid?: string;
  docid?: string;
  orderid?: string;
  /** The patient record to which a doctor sent the file. */
  token?: string;
  infoOnly?: boolean;
};

/**
 * Types of files for which the back end returns signed URLs. "session" files were shared in a consultation.
 * "prescription" files were uploaded to the account by the patient.
 */
const typesWithSignedURLs = [
  'labresults',
  'order',
  'orderfile',
  'session',
  'id',
  'prescription',
  'attachment',
  'educ',
] as const satisfies FetchableFileType[];
type TypeWithSignedURL = (typeof typesWithSignedURLs)[number];

const hasSignedURLs = (cloudFileType?: string): cloudFileType is TypeWithSignedURL =>
  typesWithSignedURLs.includes(cloudFileType as TypeWithSignedURL);

/**
 * Types of files that belong to the account. Such files are fetched with the account's credential, even if `token` is
 * set.
 */
const accountFileTypes: TypeWithSignedURL[] = ['id', 'prescription', 'orderfile'];

/**
 * Guesses the type of an attached file. If the file belongs to one of the account's patient records, a doctor has sent
 * the file ("session"). Otherwise, the patient has uploaded the file ("prescription").
 */
export function guessCloudFileType(recordToken?: string): TypeWithSignedURL {
  const isFromDoctor = !!getValidRecord(recordToken);
  return isFromDoctor ? 'session' : 'prescription';
}

/**
 * Fetches the data of a file. The response contains a new signed URL, with which the app can download the file. If this
 * type of file has no signed URLs, this function rejects without a request.
 */
export function UIFetchByCloudFileType(file: FileReference): Promise<FetchedData<TypeWithSignedURL>> {
  const { cloudFileType, uploadid, docid, orderid, token: recordToken, infoOnly } = file;
  if (!hasSignedURLs(cloudFileType)) return Promise.reject();
  const isAccountFile = accountFileTypes.includes(cloudFileType);
  const patientRecord = isAccountFile ? undefined : getValidRecord(recordToken);
  return GetFiles[cloudFileType]({ uploadid, docid, orderid, infoOnly }, patientRecord);
}

/** Fetches a new signed URL, even if the store contains a URL that is still valid. */
export async function fetchFileURL(file: FileReference): Promise<string | undefined> {
  const response = await UIFetchByCloudFileType(file);
  // If `file` is an identity card or a prescription without a `docid`, the response contains all of them in `ids`.
  if ('ids' in response) {
    const requestedDocument = response.ids.findLast(({ uploadid }) => uploadid === file.uploadid);
    return requestedDocument?.url;
  }
  return (response as { url?: string }).url;
}

export const tryFetchFileURL = (file: FileReference) => fetchFileURL(file).catch(() => undefined);

/** Returns a URL with which the app can download the file. Returns `undefined` if no URL could be fetched. */
export async function getValidFileURL(file: FileReference): Promise<string | undefined> {
  const storedFile = store.getState().Files.cache.all[file.uploadid ?? ''];
  return hasValidURL(storedFile) ? storedFile.url : tryFetchFileURL(file);
}
