import { getTimestamp } from '@/core/dates/instants';
import { withQuery } from '@/core/requests/path';
import { readAs } from '@/core/requests/readAs';
import { _get } from '@/core/requests/requests';
import { settle } from '@/core/requests/settle';
import type { Shape } from '@/core/requests/shapes';

import { LOGCRASH_TAGS } from '../constants';
import { reportFailure } from './reportFailure';
import { tokenOf } from './storeWriters';
import type { FetchConfig, FetchResult, FileAuth } from './types';

/** One way of asking for files. */
export type FetchForm<Data> = {
  /** Its name in results and crash reports. */
  returnType: string;
  /** A function, so that an id which can't stand in an address fails the fetch and not its caller. */
  url: () => string;
  reply: Shape<Data>;
  /** Writes a good reply into the store. */
  keep?: (data: Data, token?: string) => void;
};

type Fetch<Data> = [form: FetchForm<Data> | undefined, params: unknown, auth: FileAuth, config?: FetchConfig<Data>];

/** Settles after the last callback, and never rejects. */
export const cloudFilesFetch = <Data>(...[form, params, auth, config = {}]: Fetch<Data>): Promise<void> =>
  new Promise((resolve) => {
    const success = (result: FetchResult<Data>) => config.success?.(result, tokenOf(auth));
    settle(fetchBy(form, params, auth, config), {
      success,
      catch: config.catch,
      any: resolve,
      finally: config.finally,
    });
  });

/** Without a form it fails at once. */
export async function fetchBy<Data>(...[form, params, auth, config = {}]: Fetch<Data>): Promise<FetchResult<Data>> {
  if (!form) return Promise.reject();
  const { returnType, url, reply, keep } = form;
  const { requestConfig, shouldDispatchToStore = true, additionalLogging } = config;
  try {
    // An address of its own, so that no cache on the way answers with a signature that has run out.
    const address = withQuery(url(), { __ts: getTimestamp() });
    const data = await _get(address, auth, requestConfig, false).then(readAs(reply));
    if (shouldDispatchToStore) keep?.(data, tokenOf(auth));
    return { returnType, data };
  } catch (failure) {
    return reportFailure(LOGCRASH_TAGS.CLOUD_FILES_FETCH, returnType, { additionalLogging }, params)(failure as Error);
  }
}
