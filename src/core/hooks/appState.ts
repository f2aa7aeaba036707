import { useSyncExternalStore } from 'react';
import { AppState } from 'react-native';

import { useOnBecomingTrue } from './useOnBecomingTrue';

export function onAppStateChange(listener: () => void): () => void {
  const subscription = AppState.addEventListener('change', listener);
  return () => subscription?.remove();
}

/** Whether the app is in the foreground. Always false while `enabled` is false. */
export const useIsAppActive = (enabled = true): boolean =>
  useSyncExternalStore(onAppStateChange, () => enabled && AppState.currentState === 'active');

/** Runs the task each time the app returns to the foreground, but not when the component mounts. */
export function useOnForeground(task: () => void): void {
  const isAppActive = useIsAppActive();
  useOnBecomingTrue(isAppActive, task);
}
