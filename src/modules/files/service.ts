import { inTurns } from '@/core/inTurns';
import { _post } from '@/core/requests/requests';
import { store } from '@/core/store/store';
import type { TokenObject } from '@/core/tokenObject';
import { hasSpecificToken } from '@/modules/queueTokens/records/validTokens';

import { GetFiles } from './cloud/GetFiles';
import { ACCOUNT_KEY, ALL_CHANNELS } from './constants';
import { ENDPOINTS } from './endpoints';
import type { FileRecord, ReceivedFile } from './replies';
import { Files, type ListedFiles } from './slice';

type Paged = 'session' | 'labresults';

/** The back end gives these by pages. Only the newest is read, until My Files is at its end. */
const reading = { isWhole: false, fullPage: { session: 1, labresults: 1 } };

/** From now on every fetch brings all pages. */
export const readWhole = () => {
  reading.isWhole = true;
};
export const isReadWhole = () => reading.isWhole;

const isSame = (one: FileRecord) => (other: FileRecord) =>
  other.uploadid === one.uploadid && other.received === one.received;

/** Nothing where a page didn't come. */
async function readPages<Kind extends Paged>(kind: Kind, record?: TokenObject) {
  const files: ListedFiles[Kind][] = [];
  const { fullPage } = reading;
  for (let offset = 0; ; offset += 1) {
    let page: ListedFiles[Kind][] | undefined;
    await GetFiles[kind](offset ? { params: { offset } } : null, record, {
      shouldDispatchToStore: false,
      success: ({ data }: { data: unknown }) => {
        page = data as ListedFiles[Kind][];
      },
    });
    if (!page) return undefined;
    // A file that was shared meanwhile pushes another into this page.
    const further = offset ? page.filter((file) => !files.some(isSame(file))) : page;
    files.push(...further);
    fullPage[kind] = Math.max(fullPage[kind], page.length);
    if (!reading.isWhole || !further.length || page.length < fullPage[kind]) return files;
  }
}

/** Fetches the account's lab results into the store. */
export async function getLabResults(fail: () => void): Promise<void> {
  const all = await readPages('labresults');
  if (all) store.dispatch(Files.addList({ type: 'labresults', data: { [ACCOUNT_KEY]: { [ALL_CHANNELS]: all } } }));
  else fail();
}

/**
 * Fetches what doctors sent to each of the patient records, and stores all of it in one step. A record whose files don't
 * come keeps the ones it had. Never rejects.
 */
export async function getAllReceivedFilesBatched(
  records: TokenObject[],
  done?: () => void,
  each?: (files: ReceivedFile[]) => void,
  error?: () => void,
): Promise<void> {
  const found: Record<string, { all: ReceivedFile[] }> = {};
  await inTurns(records, async (record) => {
    const all = await readPages('session', record);
    if (!all) return error?.();
    found[record.token] = { all };
    each?.(all);
  });
  // Meanwhile a record may have left the account, or the account the phone.
  const data = Object.fromEntries(Object.entries(found).filter(([token]) => hasSpecificToken(token)));
  if (Object.keys(data).length) store.dispatch(Files.addList({ type: 'session', data, shouldCacheItems: true }));
  done?.();
}

/** Counts one view of an educational material. */
export const postAnalytics = (token: string, eduMaterialId: string) =>
  _post(ENDPOINTS.educAnalytics(), null, { token, eduMaterialId, platform: 'app', action: 'view', type: 6 });
