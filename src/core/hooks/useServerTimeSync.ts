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
  const fetchTimeIfClockChanged = () => {
    // After a change of the phone's clock, the app no longer knows the server's time.
    if (!isServerTimeKnown()) void refreshSilently();
  };
  // After a failure, `useQuery` already retries the request, so pause this interval.
  const shouldCheckClock = failure === undefined;
  useInterval(clockCheckIntervalMs, fetchTimeIfClockChanged, shouldCheckClock);
  useEffect(() => {
    // The patient can change the phone's clock while the app is in the background. Without an `appStartTime`,
    // `isServerTimeKnown` returns false until the app has fetched the server's time again.
    const markServerTimeAsUnknown = () => store.dispatch(Time.updateServerTime({ appStartTime: null }));
    return onAppStateChange(markServerTimeAsUnknown);
  }, []);
}
