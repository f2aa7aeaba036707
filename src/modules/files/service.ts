import { inTurns } from '@/core/inTurns';
import { _post } from '@/core/requests/requests';
import { store } from '@/core/store/store';
import type { TokenObject } from '@/core/tokenObject';
import { hasSpecificToken } from '@/modules/queueTokens/records/validTokens';

import { GetFiles } from './cloud/GetFiles';
import { ENDPOINTS } from './endpoints';
import type { ReceivedFile } from './replies';
import { Files } from './slice';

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
  await inTurns(records, (record) =>
    GetFiles.session(null, record, {
      shouldDispatchToStore: false,
      success({ data }) {
        const all = data as ReceivedFile[];
        found[record.token] = { all };
        each?.(all);
      },
      catch: () => error?.(),
    }),
  );
  // Meanwhile a record may have left the account, or the account the phone.
  const data = Object.fromEntries(Object.entries(found).filter(([token]) => hasSpecificToken(token)));
  if (Object.keys(data).length) store.dispatch(Files.addList({ type: 'session', data, shouldCacheItems: true }));
  done?.();
}

/** Counts one view of an educational material. */
export const postAnalytics = (token: string, eduMaterialId: string) =>
  _post(ENDPOINTS.educAnalytics(), null, { token, eduMaterialId, platform: 'app', action: 'view', type: 6 });
