import { useCallback, useSyncExternalStore } from 'react';

import { useNavigationIfInScreen } from './useNavigationIfInScreen';

/**
 * Whether the component's screen is focused. Always true for a component that is not inside a screen. Always false
 * while `enabled` is false, so that the component does not render again when the focus changes.
 */
export function useIsFocused(enabled = true): boolean {
  const navigation = useNavigationIfInScreen();
  const subscribe = useCallback(
    (listener: () => void) => {
      const removeFocusListener = navigation?.addListener('focus', listener);
      const removeBlurListener = navigation?.addListener('blur', listener);
      return () => {
        removeFocusListener?.();
        removeBlurListener?.();
      };
    },
    [navigation],
  );
  return useSyncExternalStore(subscribe, () => enabled && (navigation?.isFocused() ?? true));
}
