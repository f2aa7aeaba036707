import { useEffect, useRef } from 'react';

import { useIsAppActive } from '@/core/hooks/appState';
import { useInterval } from '@/core/hooks/timers';
import { useIsFocused } from '@/core/hooks/useIsFocused';

import { AppointmentData } from './provider/AppointmentData';

/** The time between the end of a refresh and the start of the next refresh. */
const pollingPauseMs = 45_000;

/** The number of visible screens with an `AppointmentsFetcher`. During a screen transition, there can be two. */
let visibleFetcherCount = 0;

/** Polls the appointments while the screen that contains this component is visible. Renders nothing. */
export function AppointmentsFetcher() {
  const { refreshing, func__Refresh, func__ManualRefresh, func__Abort } = AppointmentData.useValue();
  const isAppActive = useIsAppActive();
  const isScreenFocused = useIsFocused();
  const isVisible = isScreenFocused && isAppActive;

  const hasBeenInBackgroundRef = useRef(false);
  useEffect(() => {
    if (!isAppActive) hasBeenInBackgroundRef.current = true;
  }, [isAppActive]);

  useEffect(() => {
    if (!isVisible) return;
    visibleFetcherCount += 1;
    const hasBeenInBackground = hasBeenInBackgroundRef.current;
    hasBeenInBackgroundRef.current = false;
    // The patient records can have changed while the app was in the background. `func__ManualRefresh` fetches them too.
    if (hasBeenInBackground) func__ManualRefresh();
    else func__Refresh();
    return () => {
      visibleFetcherCount -= 1;
      // If the patient has opened another screen with appointments, that screen still needs the refresh.
      const isOtherFetcherVisible = visibleFetcherCount > 0;
      if (!isOtherFetcherVisible) func__Abort();
    };
  }, [isVisible, func__Refresh, func__ManualRefresh, func__Abort]);

  useInterval(pollingPauseMs, () => func__Refresh(), isVisible && !refreshing);

  return null;
}
