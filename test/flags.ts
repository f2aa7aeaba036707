import { type FeatureFlags, State_FeatureFlags, StorageKey } from '@/core/flags/featureFlags';
import { storage } from '@/core/storage';

declare global {
  /** Set by the test environment: the flags that whoever tries the app gets. */
  var defaultFlags: FeatureFlags;
}

/** What the app goes by until it knows its flags. */
export const flagsOff = { ...State_FeatureFlags };

/** Changes flags until the test ends, for screens that open from now on: `setFlags({ app_vxpharmacyv35: false })`. */
export function setFlags(flags: Partial<FeatureFlags>) {
  Object.assign(State_FeatureFlags, flags);
  storage.set(StorageKey, JSON.stringify(State_FeatureFlags));
}

const switchAllOn = () => setFlags(globalThis.defaultFlags);
switchAllOn();
afterEach(switchAllOn);
