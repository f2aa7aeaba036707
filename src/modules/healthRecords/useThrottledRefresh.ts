import { useCallback, useRef } from 'react';

import { quietMoment } from '@/core/hooks/afterInteractions';
import { useRead } from '@/core/hooks/useRead';

const pause = 5000;

/** Reads into the store what the key names, if there is one. Of refreshes that aren't forced, one counts in five seconds. */
export function useThrottledRefresh(key: string, load: (force: boolean) => Promise<unknown>) {
  const last = useRef({ startedAt: Number.NEGATIVE_INFINITY, force: true }).current;

  const {
    refresh: read,
    isBusy: refreshing,
    hasFailed,
  } = useRead(
    async (isAskedFor) => {
      if (!isAskedFor) {
        last.force = true;
        await quietMoment();
      }
      last.startedAt = Date.now();
      await load(last.force);
    },
    { key, isWanted: !!key },
  );

  const refresh = useCallback(
    async (force = false) => {
      if (!key || (!force && Date.now() - last.startedAt < pause)) return;
      last.force = force;
      await read();
    },
    [key, last, read],
  );
  return { refresh, refreshing, hasFailed };
}
