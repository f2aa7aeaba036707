import { useEffect, useEffectEvent } from 'react';

import { onBackKey } from '@/platform/input/backKey';

import { useIsFocused } from './useIsFocused';
import { isLeavingPrevented } from './usePreventLeaving';

/**
 * Gives the back key (Escape in a browser) to the component while its screen is in front.
 * A handler that returns false has no use for it: the key then goes on to whoever asked for it before.
 */
export function useBackKey(handler: () => unknown, enabled = true): void {
  const isFocused = useIsFocused();
  const press = useEffectEvent(() => isFocused && (isLeavingPrevented() || handler() !== false));
  // It keeps its place while the screen is covered: the panel that was opened last is still asked first after a call.
  useEffect(() => (enabled ? onBackKey(() => press()) : undefined), [enabled]);
}
