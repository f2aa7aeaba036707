import { useEffect } from 'react';

import { onBackKey } from '@/platform/input/backKey';

import { useIsFocused } from './useIsFocused';

let held = 0;

/** Whether the screen in front may not be left for now. */
export const isLeavingPrevented = () => held > 0;

/**
 * While something is sent, neither arrow nor cross nor back key leaves the screen.
 * A `PlainScreen` under its whole cover does it by itself.
 */
export function usePreventLeaving(isSending: boolean): void {
  const stays = useIsFocused() && isSending;
  useEffect(() => {
    if (!stays) return;
    held += 1;
    // Where nobody else asks for the key, it would go back by itself.
    const stop = onBackKey(() => true);
    return () => {
      held -= 1;
      stop();
    };
  }, [stays]);
}
