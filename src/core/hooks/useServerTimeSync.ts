import { useEffect } from 'react';

import { isServerTimeKnown } from '../clock';
import { useQuery } from '../reading/useQuery';
import { getServerTime } from '../serverTime';
import { Time } from '../slices/time';
import { store } from '../store/store';
import { onAppStateChange } from './appState';
import { waitForInteractions } from './runAfterInteractions';
import { useInterval } from './timers';

const clockCheckIntervalMs = 10_000;

/** Fetches the server's time at startup, when the app returns to the foreground, and when the phone's clock changes. */
export function useServerTimeSync(): void {
  const { refreshSilently, failure } = useQuery(() => waitForInteractions().then(getServerTime), [], {
    refetchOnFocus: true,
  });
  // After a failed request, skip the clock check, because `useQuery` already retries.
  const shouldCheckClock = failure === undefined;
  const refreshUnknownTime = () => {
    // `isServerTimeKnown` returns false after a change of the phone's clock.
    if (!isServerTimeKnown()) void refreshSilently();
  };
  useInterval(clockCheckIntervalMs, refreshUnknownTime, shouldCheckClock);
  useEffect(() => {
    // The patient can change the phone's clock while the app is in the background. The known server time is then wrong.
    const markServerTimeAsUnknown = () => store.dispatch(Time.updateServerTime({ appStartTime: null }));
    return onAppStateChange(markServerTimeAsUnknown);
  }, []);
}
