import { utc_isOverXMinutes } from '@/core/dates/staleness';
import { runAfterInteractions } from '@/core/hooks/runAfterInteractions';
import { logCrash } from '@/core/logging/logging';
import { _get } from '@/core/requests/requests';
import { parseAs } from '@/core/schemas/parseAs';
import { number, objectOf } from '@/core/schemas/schema';
import { System } from '@/core/slices/system';
import { store } from '@/core/store/store';
import { toObjectEnum } from '@/core/values';
import { checkStore, openStorePage } from '@/platform/releases/storeListing';

const VERSION_CHECK_STATES = toObjectEnum(['CHECKING', 'OUTDATED', 'NOINTERNET', 'OK', 'UNKNOWN']);

const ENDPOINTS = { version: '/version' };
const versionResponseSchema = objectOf({ version: number });

const validityMinutes = 2;

/** Whether the version has been checked recently. */
export const isVersionKnown = () => !utc_isOverXMinutes(store.getState().System.lastUpdated, validityMinutes);

/**
 * Checks whether the back end requires a newer version of the app, and returns the result. Then checks the app store in
 * the background. Without `force`, does nothing if the version was checked recently.
 */
export async function getLatestVersion(force = false) {
  if (!force && isVersionKnown()) return;
  const versionCheck = await getVersionFromVX().catch((err: unknown) => ({ state: VERSION_CHECK_STATES.UNKNOWN, err }));
  runAfterInteractions(() => getVersionFromStore().catch(() => {}));
  return versionCheck;
}

let prefetchedCheck: ReturnType<typeof getLatestVersion> | undefined;

/** Starts the version check before the first render, so that the response arrives earlier. */
export function prefetchLatestVersion(): void {
  prefetchedCheck = getLatestVersion();
}

/**
 * Fetches the minimum app version into the store. The first call waits for the check that `prefetchLatestVersion`
 * started.
 */
export async function fetchLatestVersion(): Promise<void> {
  const versionCheck = await (prefetchedCheck ?? getVersionFromVX());
  prefetchedCheck = undefined;
  if (versionCheck && 'err' in versionCheck) throw versionCheck.err;
}

/**
 * Fetches the minimum app version. Returns "OUTDATED" if that version is higher than at the last check. This doesn't
 * mean that the installed version is too old: `isForcedBlock` checks that.
 */
async function getVersionFromVX() {
  const { remoteVersion: previousVersion } = store.getState().System;
  const data = await _get(ENDPOINTS.version).then(parseAs(versionResponseSchema));
  store.dispatch(System.updateVersion(data.version));
  const hasIncreased = previousVersion < data.version;
  return { state: hasIncreased ? VERSION_CHECK_STATES.OUTDATED : VERSION_CHECK_STATES.OK, data };
}

export async function getVersionFromStore(): Promise<{ isNeeded: boolean }> {
  const updateStatus = await checkStore();
  const isUnchanged = updateStatus.isNeeded === store.getState().System.fromStoreStatus;
  store.dispatch(isUnchanged ? System.updateLastUpdated() : System.updateFromStore(updateStatus.isNeeded));
  return updateStatus;
}

export const openStore = (): Promise<void> => openStorePage().catch(logCrash('OpenStore', 'Failed to open anything'));
