import { useSyncExternalStore } from 'react';
import { AppState } from 'react-native';

import { useOnBecomingTrue } from './useOnBecomingTrue';

export function onAppStateChange(notify: () => void): () => void {
  const subscription = AppState.addEventListener('change', notify);
  return () => subscription?.remove();
}

/** Whether the app is the one that the person sees. While `enabled` is false, so is the answer. */
export const useIsAppActive = (enabled = true): boolean =>
  useSyncExternalStore(onAppStateChange, () => enabled && AppState.currentState === 'active');

/** Runs the task each time the app comes back to the foreground; not at the start. */
export const useOnForeground = (task: () => void): void => useOnBecomingTrue(useIsAppActive(), task);
