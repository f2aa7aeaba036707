import { useEffect } from 'react';

import { isServerTimeKnown } from '../clock';
import { useQuery } from '../reading/useQuery';
import { getServerTime } from '../serverTime';
import { Time } from '../slices/time';
import { store } from '../store/store';
import { onAppStateChange } from './appState';
import { waitForInteractions } from './runAfterInteractions';
import { useInterval } from './timers';

/** How often to check whether the phone's clock has been changed, in milliseconds. */
const clockCheckIntervalMs = 10_000;

/** Fetches the server's time at startup, when the app returns to the foreground, and when the phone's clock changes. */
export function useServerTimeSync(): void {
  const { refreshSilently, failure } = useQuery(() => waitForInteractions().then(getServerTime), [], {
    refetchOnFocus: true,
  });
  // After a failed request, don't send additional ones: `useQuery` already retries after an outage.
  const shouldCheckClock = failure === undefined;
  const refreshUnknownTime = () => {
    // `isServerTimeKnown` returns false after a change of the phone's clock.
    if (!isServerTimeKnown()) void refreshSilently();
  };
  useInterval(clockCheckIntervalMs, refreshUnknownTime, shouldCheckClock);
  useEffect(() => {
    // While the app is in the background, the patient may change the phone's clock. With the start time `null`, the
    // server's time counts as unknown until it is fetched again.
    const markServerTimeAsUnknown = () => store.dispatch(Time.updateServerTime({ appStartTime: null }));
    return onAppStateChange(markServerTimeAsUnknown);
  }, []);
}
