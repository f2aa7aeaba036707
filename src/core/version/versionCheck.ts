import { utc_isOverXMinutes } from '@/core/dates/staleness';
import { logCrash } from '@/core/logging/logging';
import { readAs } from '@/core/requests/readAs';
import { _get } from '@/core/requests/requests';
import { number, recordOf } from '@/core/requests/shapes';
import { System } from '@/core/slices/system';
import { store } from '@/core/store/store';
import { checkStore, openStorePage } from '@/platform/storeListing';

const ENDPOINTS = { version: '/version' };
const versionReply = recordOf({ version: number });

/** An answer this young, in minutes, is not asked for again. */
const fresh = 2;

/**
 * Asks the back end for the version that it needs, then the store for a newer build. Settles with the back end's
 * answer, or without one; what was known before then still counts.
 */
export async function getLatestVersion(force = false): Promise<void> {
  if (!force && !utc_isOverXMinutes(store.getState().System.lastUpdated, fresh)) return;
  await getVersionFromVX().catch(() => {});
  getVersionFromStore().catch(() => {});
}

async function getVersionFromVX(): Promise<void> {
  const { version } = await _get(ENDPOINTS.version).then(readAs(versionReply));
  store.dispatch(System.updateVersion(version));
}

/** Asks the store whether it has a newer build. */
export async function getVersionFromStore(): Promise<{ isNeeded: boolean }> {
  const answer = await checkStore();
  const isKnown = answer.isNeeded === store.getState().System.fromStoreStatus;
  store.dispatch(isKnown ? System.updateLastUpdated() : System.updateFromStore(answer.isNeeded));
  return answer;
}

export const openStore = (): Promise<void> => openStorePage().catch(logCrash('OpenStore', 'Failed to open anything'));
