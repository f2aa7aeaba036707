import { inTurns } from '@/core/inTurns';
import { _post } from '@/core/requests/requests';
import { store } from '@/core/store/store';
import type { TokenObject } from '@/core/tokenObject';
import { hasSpecificToken } from '@/modules/queueTokens/records/validTokens';

import { GetFiles } from './cloud/GetFiles';
import { ENDPOINTS } from './endpoints';
import type { ReceivedFile } from './replies';
import { Files } from './slice';

/** The back end gives a record's files by pages. Only the newest is read, until My Files is at its end. */
const reading = { isWhole: false, fullPage: 1 };

/** From now on every fetch brings all pages. */
export const readWhole = () => {
  reading.isWhole = true;
};
export const isReadWhole = () => reading.isWhole;

const isSame = (one: ReceivedFile) => (other: ReceivedFile) =>
  other.uploadid === one.uploadid && other.received === one.received;

/** Nothing where a page didn't come. */
async function readFiles(record: TokenObject): Promise<ReceivedFile[] | undefined> {
  const files: ReceivedFile[] = [];
  for (let offset = 0; ; offset += 1) {
    let page: ReceivedFile[] | undefined;
    await GetFiles.session(offset ? { params: { offset } } : null, record, {
      shouldDispatchToStore: false,
      success: ({ data }) => {
        page = data as ReceivedFile[];
      },
    });
    if (!page) return undefined;
    // A file that was shared meanwhile pushes another into this page.
    const further = offset ? page.filter((file) => !files.some(isSame(file))) : page;
    files.push(...further);
    reading.fullPage = Math.max(reading.fullPage, page.length);
    if (!reading.isWhole || !further.length || page.length < reading.fullPage) return files;
  }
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
    const all = await readFiles(record);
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
