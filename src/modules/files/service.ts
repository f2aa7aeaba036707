import { instantNow } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { inTurns } from '@/core/reading/inTurns';
import { _post } from '@/core/requests/requests';
import { store } from '@/core/store/store';
import type { TokenObject } from '@/core/tokenObject';
import { hasSpecificToken } from '@/modules/queueTokens/records/validTokens';

import { GetFiles } from './cloud/GetFiles';
import { addList } from './cloud/storeWriters';
import { ACCOUNT_KEY, ALL_CHANNELS } from './constants';
import { ENDPOINTS } from './endpoints';
import type { FileRecord, ReceivedFile } from './replies';
import { Files, type ListedFiles } from './slice';

type Paged = 'session' | 'labresults';

/** The back end gives these by pages. Only the newest is read, until My Files is at its end. */
const reading = { isWhole: false, fullPage: { session: 1, labresults: 1 } };

/**
 * By kind and record: the last file that was read without a gap from the newest on, whether it is the oldest, and the
 * number of that reading.
 */
const reached = new Map<string, { last?: FileRecord; isWhole: boolean; number: number }>();
let readings = 0;

/** From now on a fetch brings all pages. */
export const readWhole = () => {
  reading.isWhole = true;
};
export const isReadWhole = () => reading.isWhole;

const isSame = (one: FileRecord) => (other: FileRecord) =>
  other.uploadid === one.uploadid && other.received === one.received;

function without<File extends FileRecord>(files: FileRecord[], all: File[]): File[] {
  const ids = new Set(files.map(({ uploadid }) => uploadid));
  return all.filter(({ uploadid }) => !ids.has(uploadid));
}

/**
 * Nothing where a page didn't come: then the next reading goes on there. To keep the older files of a whole list, it reads
 * only until it meets them.
 */
async function readPages<Kind extends Paged>(kind: Kind, record?: TokenObject, keepsOlder = false) {
  const files: ListedFiles[Kind][] = [];
  const { fullPage } = reading;
  readings += 1;
  const mine = readings;
  const token = record?.token ?? ACCOUNT_KEY;
  const key = `${kind} ${token}`;
  const stored = () => (store.getState().Files[kind][token]?.[ALL_CHANNELS] ?? []) as ListedFiles[Kind][];
  const { last, isWhole: wasWhole = false } = reached.get(key) ?? {};
  let known = last && (keepsOlder || !wasWhole) ? stored().slice(0, stored().findIndex(isSame(last)) + 1) : [];
  for (let offset = 0; ; offset += 1) {
    const reply = GetFiles[kind](offset ? { params: { offset } } : null, record, { shouldDispatchToStore: false });
    const page = (await reply.catch(() => undefined)) as ListedFiles[Kind][] | undefined;
    if (!page) return undefined;
    // These requests don't replace one another, and a newer one has been answered first.
    if (mine < (reached.get(key)?.number ?? 0)) return stored();
    // A file that was shared meanwhile pushes another into this page.
    const further = offset ? page.filter((file) => !files.some(isSame(file))) : page;
    files.push(...further);
    fullPage[kind] = Math.max(fullPage[kind], page.length);
    let isWhole = !further.length || page.length < fullPage[kind];
    const met = known.findLastIndex((file) => files.some(isSame(file)));
    if (met >= 0) {
      files.push(...known.slice(met + 1));
      known = [];
      isWhole ||= wasWhole;
      offset = Math.floor(files.length / fullPage[kind]) - 1;
    }
    reached.set(key, { last: files.at(-1), isWhole, number: mine });
    if (isWhole || !reading.isWhole) return files;
    if (record && !hasSpecificToken(token)) return undefined;
    // What came shows at once, whatever becomes of the older pages.
    addList({ type: kind, token, data: [...files, ...without(files, stored())], shouldCacheItems: kind === 'session' });
  }
}

/** By `keepsOlder` it asks only for what is new. What has changed since in older files doesn't show. */
type Extent = { keepsOlder?: boolean };

/** Fetches the account's lab results into the store. */
export async function getLabResults({ keepsOlder }: Extent = {}): Promise<void> {
  const all = await readPages('labresults', undefined, keepsOlder);
  if (!all) return Promise.reject();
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
  const start = instantNow();
  await inTurns(records, async (record) => {
    const all = await readPages('session', record, keepsOlder);
    if (all) found[record.token] = all;
  });
  const stored = store.getState().Files.session;
  // Meanwhile a record may have left the account, or the account the phone, and a doctor may have shared something.
  const lists = Object.entries(found).flatMap(([token, files]) => {
    const added = without(files, stored[token]?.all ?? []).filter(({ received }) => toInstant(received ?? '') > start);
    return hasSpecificToken(token) ? [[token, { all: [...added, ...files] }]] : [];
  });
  const data = Object.fromEntries(lists);
  if (Object.keys(data).length) store.dispatch(Files.addList({ type: 'session', data, shouldCacheItems: true }));
  return records.filter(({ token }) => !found[token]);
}

/** The same for one patient record. Rejects where its files didn't all come. */
export async function getReceivedFiles(record: TokenObject, extent?: Extent): Promise<void> {
  const lost = await getAllReceivedFilesBatched([record], extent);
  if (lost.length) return Promise.reject();
}

/** Counts one view of an educational material. */
export const postAnalytics = (token: string, eduMaterialId: string) =>
  _post(ENDPOINTS.educAnalytics(), null, { token, eduMaterialId, platform: 'app', action: 'view', type: 6 });
