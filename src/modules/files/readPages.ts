import { store } from '@/core/store/store';
import type { TokenObject } from '@/core/tokenObject';
import { hasSpecificToken } from '@/modules/queueTokens/records/validTokens';

import { GetFiles } from './cloud/GetFiles';
import { addList } from './cloud/storeWriters';
import { ACCOUNT_KEY, ALL_CHANNELS } from './constants';
import type { FileRecord } from './schemas';
import type { ListedFiles } from './slice';

// The back end gives some lists by pages, the newest files first.

type Paged = 'session' | 'labresults';

/** Only the newest page is read, until My Files is at its end. */
let wantsAll = false;
/** From now on a fetch brings all pages. */
export const readWhole = () => {
  wantsAll = true;
};
export const isReadWhole = () => wantsAll;

/** The longest page of each kind so far: a shorter one is the last. */
const fullPage = { session: 1, labresults: 1 };

/** How far a list was read without a gap from the newest file on, whether that was its end, and in which reading. */
type Reach = { last?: FileRecord; isWhole: boolean; reading: number };
/** By kind and record. */
const reached = new Map<string, Reach>();
let readings = 0;

const isSame = (one: FileRecord) => (other: FileRecord) =>
  other.uploadid === one.uploadid && other.received === one.received;

export function without<File extends FileRecord>(files: FileRecord[], all: File[]): File[] {
  const ids = new Set(files.map(({ uploadid }) => uploadid));
  return all.filter(({ uploadid }) => !ids.has(uploadid));
}

/** The known files that follow on those that were read; nothing unless the two meet. */
function restOf<File extends FileRecord>(known: File[], files: File[]): File[] | undefined {
  const met = known.findLastIndex((file) => files.some(isSame(file)));
  return met < 0 ? undefined : known.slice(met + 1);
}

/**
 * It rejects where a page didn't come: then the next reading goes on there. To keep the older files of a whole list, it reads
 * only until it meets them.
 */
export async function readPages<Kind extends Paged>(kind: Kind, record?: TokenObject, keepsOlder = false) {
  type File = ListedFiles[Kind];
  readings += 1;
  const reading = readings;
  const token = record?.token ?? ACCOUNT_KEY;
  const key = `${kind} ${token}`;
  const stored = () => (store.getState().Files[kind][token]?.[ALL_CHANNELS] ?? []) as File[];
  const { last, isWhole: wasWhole = false } = reached.get(key) ?? {};
  let known = last && (keepsOlder || !wasWhole) ? stored().slice(0, stored().findIndex(isSame(last)) + 1) : [];

  const files: File[] = [];
  let offset = 0;
  while (true) {
    const asked = offset ? { params: { offset } } : null;
    const page = (await GetFiles[kind](asked, record, { shouldDispatchToStore: false })) as File[];
    // These requests don't replace one another, and a newer one has been answered first.
    if (reading < (reached.get(key)?.reading ?? 0)) return stored();

    // A file that was shared meanwhile pushes another into this page.
    const further = page.filter((file) => !files.some(isSame(file)));
    files.push(...further);
    fullPage[kind] = Math.max(fullPage[kind], page.length);
    const isLast = !further.length || page.length < fullPage[kind];

    const rest = restOf(known, files);
    if (rest) {
      files.push(...rest);
      known = [];
    }
    offset = rest ? Math.floor(files.length / fullPage[kind]) : offset + 1;

    const isWhole = isLast || (!!rest && wasWhole);
    reached.set(key, { last: files.at(-1), isWhole, reading });
    if (isWhole || !wantsAll) return files;
    if (record && !hasSpecificToken(token)) return Promise.reject();
    // What came shows at once, whatever becomes of the older pages.
    addList({ type: kind, token, data: [...files, ...without(files, stored())], shouldCacheItems: kind === 'session' });
  }
}
