import { useCallback, useEffect, useRef, useState } from 'react';

import { afterInteractions } from '@/core/hooks/afterInteractions';
import { useNewest } from '@/core/hooks/useNewest';
import { useTimer } from '@/core/hooks/useTimer';

const pause = 5000;

/**
 * Runs `load` (which must not fail) at the start and whenever it is another function. An unforced refresh waits for the
 * one before and for five seconds after its start. Without a `load` nothing runs.
 */
export function useThrottledRefresh(load: ((force: boolean) => Promise<void>) | undefined, atStart = true) {
  const ask = useNewest();
  const timer = useTimer();
  const [running, setRefreshing] = useState(false);
  const [allowRefresh, setAllowRefresh] = useState(true);
  const [ended, setEnded] = useState<{ load?: unknown }>({});
  const gate = useRef({ running: false, paused: false }).current;

  const refresh = useCallback(
    async (force = false) => {
      if (!load || (!force && (gate.running || gate.paused))) return;
      const isNewest = ask();
      Object.assign(gate, { running: true, paused: true });
      setRefreshing(true);
      setAllowRefresh(false);
      timer.start(pause, () => {
        gate.paused = false;
        setAllowRefresh(true);
      });
      await load(force);
      if (!isNewest()) return;
      gate.running = false;
      setRefreshing(false);
      setEnded({ load });
    },
    [load, ask, gate, timer],
  );

  useEffect(() => (atStart ? afterInteractions(() => void refresh(true)) : undefined), [atStart, refresh]);

  // True from the first drawing for a new baby or age group, so that nothing is taken for empty meanwhile.
  const isDue = atStart && !!load && ended.load !== load;
  return { refresh, refreshing: running || isDue, allowRefresh, setRefreshing };
}
