import { useRef } from 'react';

import { utc_isOverXSeconds } from '@/core/dates/staleness';
import { waitForInteractions } from '@/core/hooks/runAfterInteractions';
import { useRead } from '@/core/reading/useRead';

/** In seconds. */
const pause = 5;

/** `useRead`, once the screen stands. */
export function useBabyRead<Value>(
  read: () => Promise<Value>,
  about: unknown[],
  { enabled = true, refetchOnFocus = false } = {},
) {
  const lastTime = useRef(0);
  const reading = useRead(
    async (isAskedFor) => {
      if (!isAskedFor) await waitForInteractions();
      lastTime.current = Date.now();
      return read();
    },
    // biome-ignore lint/correctness/useExhaustiveDependencies: checked where this is called
    about,
    { enabled, refetchOnFocus },
  );
  /** Old data doesn't tell how the baby is now. */
  const isFresh = reading.isLoaded && reading.failure === undefined;
  return {
    ...reading,
    isFresh,
    isWaiting: reading.isBusy && !isFresh,
    /** A refresh that counts once in five seconds. */
    pull() {
      if (enabled && utc_isOverXSeconds(lastTime.current, pause)) void reading.refresh();
    },
  };
}
