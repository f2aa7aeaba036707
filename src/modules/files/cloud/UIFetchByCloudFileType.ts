import { store } from '@/core/store/store';
import { getPatientRecord } from '@/modules/accounts/patientRecord';

import { hasValidURL } from '../expiry';
import { type FetchableFileType, type FetchedData, GetFiles } from './GetFiles';

type FileReference = {
  cloudFileType?: string;
  uploadid?: string;
  docid?: string;
  orderid?: string;
  /** The patient record to which a doctor sent the file. */
  token?: string;
  infoOnly?: boolean;
};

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

/** These files belong to the account, so a request for them never uses a patient record's credential. */
const accountFileTypes: TypeWithSignedURL[] = ['id', 'prescription', 'orderfile'];

/** Files from a doctor have the type "session". Files that the patient has uploaded have the type "prescription". */
export function guessCloudFileType(recordToken?: string): TypeWithSignedURL {
  const patientRecord = getPatientRecord(recordToken);
  // Only a file from a doctor belongs to a patient record.
  const isFromDoctor = !!patientRecord;
  return isFromDoctor ? 'session' : 'prescription';
}

/** Fetches the data of a file, with a new signed URL. */
export function UIFetchByCloudFileType(file: FileReference): Promise<FetchedData<TypeWithSignedURL>> {
  const { cloudFileType, uploadid, docid, orderid, token: recordToken, infoOnly } = file;
  if (!hasSignedURLs(cloudFileType)) return Promise.reject();
  const isAccountFile = accountFileTypes.includes(cloudFileType);
  const patientRecord = isAccountFile ? undefined : getPatientRecord(recordToken);
  return GetFiles[cloudFileType]({ uploadid, docid, orderid, infoOnly }, patientRecord);
}

/** Fetches a new signed URL, even if the store contains a URL that is still valid. */
export async function fetchFileURL(file: FileReference): Promise<string | undefined> {
  const response = await UIFetchByCloudFileType(file);
  // If `file` has no `docid`, the back end returns all identity cards or all prescriptions in `ids`.
  if ('ids' in response) {
    const { ids: documents } = response;
    const requestedDocument = documents.findLast(({ uploadid }) => uploadid === file.uploadid);
    return requestedDocument?.url;
  }
  return (response as { url?: string }).url;
}

export const tryFetchFileURL = (file: FileReference) => fetchFileURL(file).catch(() => undefined);

export async function getValidFileURL(file: FileReference): Promise<string | undefined> {
  const storedFile = store.getState().Files.cache.all[file.uploadid ?? ''];
  return hasValidURL(storedFile) ? storedFile.url : tryFetchFileURL(file);
}
