import { useEffect, useRef } from 'react';

import { useEvery } from '@/core/hooks/timers';
import { useAppActive } from '@/core/hooks/useForeground';
import { useInFront } from '@/core/hooks/useInFront';

import { AppointmentData } from './provider/AppointmentData';

/** In milliseconds, from the end of one refresh to the next. */
const pause = 45_000;

/** How many of these are at work: two while one screen follows another. */
let fetchers = 0;

/** Keeps the appointments fresh for as long as the patient sees the screen that it stands on. Draws nothing. */
export function AppointmentsFetcher() {
  const { refreshing, func__Refresh, func__ManualRefresh, func__Abort } = AppointmentData.useValue();
  const isActive = useAppActive();
  const isSeen = useInFront() && isActive;

  const wasAway = useRef(false);
  useEffect(() => {
    if (!isActive) wasAway.current = true;
  }, [isActive]);

  useEffect(() => {
    if (!isSeen) return;
    fetchers += 1;
    if (wasAway.current) func__ManualRefresh();
    else func__Refresh();
    wasAway.current = false;
    return () => {
      fetchers -= 1;
      if (!fetchers) func__Abort();
    };
  }, [isSeen, func__Refresh, func__ManualRefresh, func__Abort]);

  useEvery(pause, () => func__Refresh(), isSeen && !refreshing);

  return null;
}
