import { useEffect, useEffectEvent } from 'react';

import { onBackKey } from '@/platform/input/backKey';

import { useIsFocused } from './useIsFocused';
import { isLeavingPrevented } from './usePreventLeaving';

/**
 * Calls the handler when the back key (in a browser: Escape or the browser's back button) is pressed while the
 * component's screen is focused. If the handler returns false, the previously registered handler is called next.
 */
export function useBackKey(handler: () => unknown, enabled = true): void {
  const isFocused = useIsFocused();
  /** Returns true if the key press has been handled. */
  const handleBackKey = useEffectEvent(() => {
    if (!isFocused) return false;
    if (isLeavingPrevented()) return true;
    return handler() !== false;
  });
  // The handler that was registered last is called first. Don't register this one again when the focus changes, because
  // it would then come before the handlers of newer components.
  useEffect(() => {
    if (!enabled) return;
    return onBackKey(() => handleBackKey());
  }, [enabled]);
}
