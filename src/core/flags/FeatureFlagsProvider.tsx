import { createContext, type ReactNode, useState } from 'react';

import { type ContextStore, createContext as createStoreContext, ObservableValue } from '@/core/contextStore';
import { logCrash } from '@/core/logging/logging';
import { storage } from '@/core/storage';
import { EMPTY_VALUES, isRecord } from '@/core/values';

import { type FeatureFlags, State_FeatureFlags, StorageKey } from './featureFlags';

type FlagName = keyof FeatureFlags;

export type FlagActions = {
  setFlags(flags: Partial<FeatureFlags>): void;
  /** Takes the flag's value, or a function that gives it for the present one. */
  setFeatureFlag<Name extends FlagName>(
    name: Name,
    value: FeatureFlags[Name] | ((present: FeatureFlags[Name]) => FeatureFlags[Name]),
  ): void;
};

export const FeatureFlagsContext = createStoreContext<FeatureFlags>();

export const FeatureFlagsActionsContext = createContext<FlagActions>({
  setFlags: EMPTY_VALUES.emptyFunction,
  setFeatureFlag: EMPTY_VALUES.emptyFunction,
});

/** Holds the feature flags for everything below, from one start of the app to the next. */
export function FeatureFlagsProvider({ children }: { children: ReactNode }) {
  const [{ flags, actions }] = useState(openFlags);
  return (
    <FeatureFlagsActionsContext value={actions}>
      <FeatureFlagsContext value={flags}>{children}</FeatureFlagsContext>
    </FeatureFlagsActionsContext>
  );
}

function openFlags(): { flags: ContextStore<FeatureFlags>; actions: FlagActions } {
  Object.assign(State_FeatureFlags, savedFlags());
  const flags = new ObservableValue({ ...State_FeatureFlags });
  save(flags.value);

  const setFlags = (given: Partial<FeatureFlags>) => {
    const changed = Object.entries(given).some(([name, value]) => flags.value[name as FlagName] !== value);
    if (!changed) return;
    Object.assign(State_FeatureFlags, given);
    save(State_FeatureFlags);
    flags.set({ ...State_FeatureFlags });
  };
  const setFeatureFlag: FlagActions['setFeatureFlag'] = (name, value) =>
    setFlags({ [name]: typeof value === 'function' ? value(flags.value[name]) : value });
  return { flags, actions: { setFlags, setFeatureFlag } };
}

/** A device without room for them keeps the flags until the app ends. */
function save(flags: FeatureFlags): void {
  try {
    storage.set(StorageKey, JSON.stringify(flags));
  } catch (failure) {
    logCrash('FeatureFlags')(failure);
  }
}

/** Nothing when there is no saved text, or none that can be read. */
function savedFlags(): Partial<FeatureFlags> {
  try {
    const saved: unknown = JSON.parse(storage.get(StorageKey) ?? '');
    return isRecord(saved) ? saved : {};
  } catch {
    return {};
  }
}
