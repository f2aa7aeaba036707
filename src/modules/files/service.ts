import { getCurrentTime } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { forEachConcurrent } from '@/core/reading/forEachConcurrent';
import { _post } from '@/core/requests/requests';
import { store } from '@/core/store/store';
import type { TokenObject } from '@/core/tokenObject';
import { ignoreIfArchived } from '@/modules/queueTokens/records/ignoreIfArchived';
import { hasSpecificToken } from '@/modules/queueTokens/records/validTokens';

import { ACCOUNT_KEY, ALL_FILES } from './constants';
import { ENDPOINTS } from './endpoints';
import { excludeFiles, fetchPagedFiles } from './fetchPagedFiles';
import type { ReceivedFile } from './schemas';
import { Files } from './slice';

type FetchOptions = {
  /** Fetches only new files and keeps the stored ones. Changes to stored files are missed. */
  fetchesOnlyNew?: boolean;
};

export async function getLabResults({ fetchesOnlyNew }: FetchOptions = {}): Promise<void> {
  const labResults = await fetchPagedFiles('labresults', { fetchesOnlyNew });
  store.dispatch(Files.addList({ type: 'labresults', data: { [ACCOUNT_KEY]: { [ALL_FILES]: labResults } } }));
}

/**
 * Fetches the files of all patient records (each with a patient's data at one doctor), and then updates the store once.
 * Never rejects, but returns the patient records whose files could not be fetched completely.
 */
export async function getAllReceivedFilesBatched(
  patientRecords: TokenObject[],
  { fetchesOnlyNew }: FetchOptions = {},
): Promise<TokenObject[]> {
  const filesByToken: Record<string, ReceivedFile[]> = {};
  const failedRecords = new Set(patientRecords);
  const startTime = getCurrentTime();
  await forEachConcurrent(patientRecords, async (patientRecord) => {
    const files = await fetchPagedFiles('session', { patientRecord, fetchesOnlyNew }).catch(
      ignoreIfArchived(patientRecord),
    );
    // `files` is undefined if the clinic has archived the patient record.
    if (files) filesByToken[patientRecord.token] = files;
    failedRecords.delete(patientRecord);
  });

  const storedLists = store.getState().Files.session;
  const newLists = Object.entries(filesByToken).flatMap(([token, files]) => {
    // The patient may have signed out or removed the record while the requests were in flight.
    if (!hasSpecificToken(token)) return [];
    // Keep files that a doctor has shared while the requests were in flight. Only the store contains these files.
    const missingFiles = excludeFiles(storedLists[token]?.all ?? [], files);
    const justSharedFiles = missingFiles.filter(({ received }) => toInstant(received ?? '') > startTime);
    return [[token, { all: [...justSharedFiles, ...files] }]];
  });
  if (newLists.length) {
    store.dispatch(Files.addList({ type: 'session', data: Object.fromEntries(newLists), shouldCacheItems: true }));
  }
  return [...failedRecords];
}

export async function getReceivedFiles(patientRecord: TokenObject, options?: FetchOptions): Promise<void> {
  const failedRecords = await getAllReceivedFilesBatched([patientRecord], options);
  if (failedRecords.length) return Promise.reject();
}

/** Counts one view of an educational material. */
export const postAnalytics = (token: string, eduMaterialId: string) =>
  _post(ENDPOINTS.educAnalytics(), null, { token, eduMaterialId, platform: 'app', action: 'view', type: 6 });
