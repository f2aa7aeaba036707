import { useRef } from 'react';

import { untilIdle } from '@/core/hooks/afterInteractions';
import { useRead } from '@/core/reading/useRead';

/** In milliseconds. */
const pause = 5000;

/** Reads what the key names, if there is one, once its screen stands. */
export function useBabyRead<Value>(key: string, read: () => Promise<Value>, follows = false) {
  const lastTime = useRef(Number.NEGATIVE_INFINITY);
  const reading = useRead(
    async (isAskedFor) => {
      if (!isAskedFor) await untilIdle();
      lastTime.current = Date.now();
      return read();
    },
    { key, isWanted: !!key, follows },
  );
  /** Old data doesn't tell how the baby is now. */
  const isFresh = reading.isKnown && reading.failure === undefined;
  return {
    ...reading,
    isFresh,
    isWaiting: reading.isBusy && !isFresh,
    /** A refresh that counts once in five seconds. */
    pull() {
      if (key && Date.now() - lastTime.current >= pause) void reading.refresh();
    },
  };
}
