import { getCurrentTime } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { forEachConcurrent } from '@/core/reading/forEachConcurrent';
import { _post } from '@/core/requests/requests';
import { store } from '@/core/store/store';
import type { TokenObject } from '@/core/tokenObject';
import { unlessArchived } from '@/modules/queueTokens/records/ignoreIfArchived';
import { hasSpecificToken } from '@/modules/queueTokens/records/validTokens';

import { ACCOUNT_KEY, ALL_CHANNELS } from './constants';
import { ENDPOINTS } from './endpoints';
import { readPages, without } from './readPages';
import type { ReceivedFile } from './schemas';
import { Files } from './slice';

/** By `keepsOlder` it asks only for what is new. What has changed since in older files doesn't show. */
type Extent = { keepsOlder?: boolean };

/** Fetches the account's lab results into the store. */
export async function getLabResults({ keepsOlder }: Extent = {}): Promise<void> {
  const all = await readPages('labresults', undefined, keepsOlder);
  store.dispatch(Files.addList({ type: 'labresults', data: { [ACCOUNT_KEY]: { [ALL_CHANNELS]: all } } }));
}

/**
 * Fetches what doctors sent to each of the patient records, and stores all of it in one step. Never rejects, but gives the
 * records whose files didn't all come: they keep the ones they had.
 */
export async function getAllReceivedFilesBatched(
  records: TokenObject[],
  { keepsOlder }: Extent = {},
): Promise<TokenObject[]> {
  const found: Record<string, ReceivedFile[]> = {};
  const lost = new Set(records);
  const start = getCurrentTime();
  await forEachConcurrent(records, async (record) => {
    const all = await readPages('session', record, keepsOlder).catch(unlessArchived(record));
    if (all) found[record.token] = all;
    lost.delete(record);
  });
  const stored = store.getState().Files.session;
  // Meanwhile a record may have left the account, or the account the phone, and a doctor may have shared something.
  const lists = Object.entries(found).flatMap(([token, files]) => {
    const added = without(files, stored[token]?.all ?? []).filter(({ received }) => toInstant(received ?? '') > start);
    return hasSpecificToken(token) ? [[token, { all: [...added, ...files] }]] : [];
  });
  const data = Object.fromEntries(lists);
  if (Object.keys(data).length) store.dispatch(Files.addList({ type: 'session', data, shouldCacheItems: true }));
  return [...lost];
}

/** The same for one patient record. Rejects where its files didn't all come. */
export async function getReceivedFiles(record: TokenObject, extent?: Extent): Promise<void> {
  const lost = await getAllReceivedFilesBatched([record], extent);
  if (lost.length) return Promise.reject();
}

/** Counts one view of an educational material. */
export const postAnalytics = (token: string, eduMaterialId: string) =>
  _post(ENDPOINTS.educAnalytics(), null, { token, eduMaterialId, platform: 'app', action: 'view', type: 6 });
