import { NavigationContext } from '@react-navigation/native';
import { useCallback, useContext, useSyncExternalStore } from 'react';

/**
 * Whether the component's screen is the one in front. What stands outside of all screens always is. While `enabled` is
 * false, so is the answer, and nothing is drawn again when another screen comes.
 */
export function useIsFocused(enabled = true): boolean {
  const navigation = useContext(NavigationContext);
  const subscribe = useCallback(
    (notify: () => void) => {
      const stops = [navigation?.addListener('focus', notify), navigation?.addListener('blur', notify)];
      return () => {
        for (const stop of stops) stop?.();
      };
    },
    [navigation],
  );
  return useSyncExternalStore(subscribe, () => enabled && (navigation?.isFocused() ?? true));
}
