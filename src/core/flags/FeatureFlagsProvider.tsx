import { createContext, type ReactNode, useState } from 'react';

import { type ContextStore, createContext as createStoreContext, ObservableValue } from '@/core/contextStore';
import { logCrash } from '@/core/logging/logging';
import { storage } from '@/core/storage';
import { EMPTY_VALUES, isRecord } from '@/core/values';

import { type FeatureFlags, State_FeatureFlags, StorageKey } from './featureFlags';

type FlagName = keyof FeatureFlags;

export type FlagActions = {
  setFlags(flags: Partial<FeatureFlags>): void;
  setFeatureFlag<Name extends FlagName>(
    name: Name,
    value: FeatureFlags[Name] | ((currentValue: FeatureFlags[Name]) => FeatureFlags[Name]),
  ): void;
};

export const FeatureFlagsContext = createStoreContext<FeatureFlags>();

export const FeatureFlagsActionsContext = createContext<FlagActions>({
  setFlags: EMPTY_VALUES.emptyFunction,
  setFeatureFlag: EMPTY_VALUES.emptyFunction,
});

export function FeatureFlagsProvider({ children }: { children: ReactNode }) {
  const [{ flags: flagStore, actions }] = useState(createFlagStore);
  return (
    <FeatureFlagsActionsContext value={actions}>
      <FeatureFlagsContext value={flagStore}>{children}</FeatureFlagsContext>
    </FeatureFlagsActionsContext>
  );
}

function createFlagStore(): { flags: ContextStore<FeatureFlags>; actions: FlagActions } {
  // Two objects contain the same flags: `State_FeatureFlags` is for code outside of components, and changes in place.
  // Components get a copy, because they only render again for a new object.
  Object.assign(State_FeatureFlags, readSavedFlags());
  const flagsForComponents = new ObservableValue({ ...State_FeatureFlags });
  // The storage doesn't contain the flags that this version of the app has added, so save their defaults.
  saveFlags(State_FeatureFlags);

  const setFlags = (newFlags: Partial<FeatureFlags>) => {
    const currentFlags = flagsForComponents.value;
    const hasChanged = Object.entries(newFlags).some(([name, value]) => currentFlags[name as FlagName] !== value);
    if (!hasChanged) return;
    Object.assign(State_FeatureFlags, newFlags);
    saveFlags(State_FeatureFlags);
    flagsForComponents.set({ ...State_FeatureFlags });
  };
  const setFeatureFlag: FlagActions['setFeatureFlag'] = (name, value) => {
    const newValue = typeof value === 'function' ? value(flagsForComponents.value[name]) : value;
    setFlags({ [name]: newValue });
  };
  return { flags: flagsForComponents, actions: { setFlags, setFeatureFlag } };
}

/** If the phone's storage is full, the flags are only kept until the app closes. */
function saveFlags(flags: FeatureFlags): void {
  try {
    storage.set(StorageKey, JSON.stringify(flags));
  } catch (error) {
    logCrash('FeatureFlags')(error);
  }
}

function readSavedFlags(): Partial<FeatureFlags> {
  try {
    const savedJSON = storage.get(StorageKey);
    if (!savedJSON) return {};
    const savedFlags: unknown = JSON.parse(savedJSON);
    return isRecord(savedFlags) ? savedFlags : {};
  } catch {
    return {};
  }
}
