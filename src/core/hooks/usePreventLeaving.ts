import { useEffect } from 'react';

import { onBackKey } from '@/platform/input/backKey';

import { useIsFocused } from './useIsFocused';

/** The number of mounted components that prevent leaving the focused screen. */
let preventingComponentCount = 0;

export const isLeavingPrevented = () => preventingComponentCount > 0;

/**
 * Disables the back button, the close button and the back key of the screen while it is sending data. `PlainScreen`
 * already calls this hook while `showLoading` covers the whole screen.
 */
export function usePreventLeaving(isSending: boolean): void {
  const shouldPrevent = useIsFocused() && isSending;
  useEffect(() => {
    if (!shouldPrevent) return;
    // While this count is above 0, the back and close buttons and the handlers of `useBackKey` do nothing.
    preventingComponentCount += 1;
    // On a screen without `useBackKey`, this handler prevents the back key from closing the screen.
    const ignoreBackKey = () => true;
    const removeBackKeyHandler = onBackKey(ignoreBackKey);
    return () => {
      preventingComponentCount -= 1;
      removeBackKeyHandler();
    };
  }, [shouldPrevent]);
}
