import { useEffect, useRef } from 'react';

import { useIsAppActive } from '@/core/hooks/appState';
import { useInterval } from '@/core/hooks/timers';
import { useIsFocused } from '@/core/hooks/useIsFocused';

import { AppointmentData } from './provider/AppointmentData';

/** In milliseconds, from the end of one refresh to the start of the next. */
const pollingInterval = 45_000;

/** The number of active fetchers. During a screen transition two can be active. */
let activeFetchers = 0;

/** Polls the appointments while its screen is visible. Renders nothing. */
export function AppointmentsFetcher() {
  const { refreshing, func__Refresh, func__ManualRefresh, func__Abort } = AppointmentData.useValue();
  const isAppActive = useIsAppActive();
  const isScreenFocused = useIsFocused();
  const isVisible = isScreenFocused && isAppActive;

  const wasInBackground = useRef(false);
  useEffect(() => {
    if (!isAppActive) wasInBackground.current = true;
  }, [isAppActive]);

  useEffect(() => {
    if (!isVisible) return;
    activeFetchers += 1;
    if (wasInBackground.current) func__ManualRefresh();
    else func__Refresh();
    wasInBackground.current = false;
    return () => {
      activeFetchers -= 1;
      if (!activeFetchers) func__Abort();
    };
  }, [isVisible, func__Refresh, func__ManualRefresh, func__Abort]);

  useInterval(pollingInterval, () => func__Refresh(), isVisible && !refreshing);

  return null;
}
