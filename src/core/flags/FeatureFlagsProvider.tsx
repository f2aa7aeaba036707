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
  // Code outside of components imports `State_FeatureFlags`, so this object is changed in place.
  Object.assign(State_FeatureFlags, readSavedFlags());
  // Components only render again for a new object, so they get a copy after each change.
  const currentFlags = new ObservableValue({ ...State_FeatureFlags });
  // Save the defaults of new flags too.
  saveFlags(currentFlags.value);

  const setFlags = (newFlags: Partial<FeatureFlags>) => {
    const hasChanged = Object.entries(newFlags).some(([name, value]) => currentFlags.value[name as FlagName] !== value);
    if (!hasChanged) return;
    Object.assign(State_FeatureFlags, newFlags);
    saveFlags(State_FeatureFlags);
    currentFlags.set({ ...State_FeatureFlags });
  };
  const setFeatureFlag: FlagActions['setFeatureFlag'] = (name, value) => {
    const newValue = typeof value === 'function' ? value(currentFlags.value[name]) : value;
    setFlags({ [name]: newValue });
  };
  return { flags: currentFlags, actions: { setFlags, setFeatureFlag } };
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
    const savedFlags: unknown = JSON.parse(storage.get(StorageKey) ?? '');
    return isRecord(savedFlags) ? savedFlags : {};
  } catch {
    return {};
  }
}
