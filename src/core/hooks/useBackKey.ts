import { useEffect, useEffectEvent } from 'react';

import { onBackKey } from '@/platform/input/backKey';

import { useIsFocused } from './useIsFocused';
import { isLeavingPrevented } from './usePreventLeaving';

/**
 * Calls the handler when the back key (in a browser: Escape) is pressed while the component's screen is focused. If the
 * handler returns false, the handler that was registered before it is called next.
 */
export function useBackKey(handler: () => unknown, enabled = true): void {
  const isFocused = useIsFocused();
  const handleBackKey = useEffectEvent(() => {
    if (!isFocused) return false;
    return isLeavingPrevented() || handler() !== false;
  });
  // The handler stays registered while another screen covers this one. Otherwise the order of the handlers would
  // change.
  useEffect(() => {
    if (!enabled) return;
    return onBackKey(() => handleBackKey());
  }, [enabled]);
}
