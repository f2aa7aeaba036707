import { type FeatureFlags, State_FeatureFlags, StorageKey } from '@/core/flags/featureFlags';
import { storage } from '@/core/storage';

declare global {
  /** The sandbox's flags, which turn on every feature. */
  var defaultFlags: FeatureFlags;
}

/** The flags that the app uses until it has fetched the real ones. */
export const flagsOff = { ...State_FeatureFlags };

/**
 * Changes flags until the end of the test: `setFlags({ app_vxpharmacyv35: false })`. Call this before the screen opens.
 */
export function setFlags(flags: Partial<FeatureFlags>) {
  Object.assign(State_FeatureFlags, flags);
  storage.set(StorageKey, JSON.stringify(State_FeatureFlags));
}

const resetFlags = () => setFlags(globalThis.defaultFlags);
resetFlags();
afterEach(resetFlags);
