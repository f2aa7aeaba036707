import { getTimestamp } from '@/core/dates/instants';
import { withQuery } from '@/core/requests/path';
import { _get } from '@/core/requests/requests';
import { parseAs } from '@/core/schemas/parseAs';
import type { Schema } from '@/core/schemas/schema';

import { LOGCRASH_TAGS } from '../constants';
import { reportFailure } from './reportFailure';
import { getPatientToken } from './storeFiles';
import type { FetchConfig, FileAuth } from './types';

export type FileRequest<Data> = {
  /** Identifies the request in crash reports. */
  name: string;
  /** Throws if an id can't be part of a URL. */
  getUrl: () => string;
  responseSchema: Schema<Data>;
  /** `recordToken` is set if the request used the credential of a patient record (a patient's data at one doctor). */
  saveData?: (data: Data, recordToken?: string) => void;
};

/** Sends the request and saves the fetched files in the store. */
export async function cloudFilesFetch<Data>(
  request: FileRequest<Data> | undefined,
  params: unknown,
  auth: FileAuth,
  { requestConfig, shouldDispatchToStore = true, additionalLogging }: FetchConfig = {},
): Promise<Data> {
  // `request` is undefined if `params` doesn't contain an id that the URL needs.
  if (!request) return Promise.reject();
  const { name, getUrl, responseSchema, saveData } = request;
  try {
    // The timestamp makes each URL unique. Otherwise, an HTTP cache could return signed URLs that have expired.
    const url = withQuery(getUrl(), { __ts: getTimestamp() });
    const cancelDuplicates = false;
    const data = await _get(url, auth, requestConfig, cancelDuplicates).then(parseAs(responseSchema));
    if (shouldDispatchToStore) saveData?.(data, getPatientToken(auth));
    return data;
  } catch (failure) {
    const rethrowFailure = reportFailure(LOGCRASH_TAGS.CLOUD_FILES_FETCH, name, { additionalLogging }, params);
    return rethrowFailure(failure as Error);
  }
}
