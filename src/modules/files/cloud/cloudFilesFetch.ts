import { getTimestamp } from '@/core/dates/instants';
import { withQuery } from '@/core/requests/path';
import { _get } from '@/core/requests/requests';
import { parseAs } from '@/core/schemas/parseAs';
import type { Schema } from '@/core/schemas/schema';

import { LOGCRASH_TAGS } from '../constants';
import { reportFailure } from './reportFailure';
import { tokenOf } from './storeWriters';
import type { FetchConfig, FileAuth } from './types';

/** One way of asking for files. */
export type FetchForm<Data> = {
  /** Its name in crash reports. */
  returnType: string;
  /** A function, so that an id which can't stand in an address fails the fetch and not its caller. */
  url: () => string;
  reply: Schema<Data>;
  /** Writes a good reply into the store. */
  keep?: (data: Data, token?: string) => void;
};

/** Without a form it fails at once. */
export async function cloudFilesFetch<Data>(
  form: FetchForm<Data> | undefined,
  params: unknown,
  auth: FileAuth,
  { requestConfig, shouldDispatchToStore = true, additionalLogging }: FetchConfig = {},
): Promise<Data> {
  if (!form) return Promise.reject();
  const { returnType, url, reply, keep } = form;
  try {
    // An address of its own, so that no cache on the way answers with a signature that has run out.
    const address = withQuery(url(), { __ts: getTimestamp() });
    const data = await _get(address, auth, requestConfig, false).then(parseAs(reply));
    if (shouldDispatchToStore) keep?.(data, tokenOf(auth));
    return data;
  } catch (failure) {
    return reportFailure(LOGCRASH_TAGS.CLOUD_FILES_FETCH, returnType, { additionalLogging }, params)(failure as Error);
  }
}
