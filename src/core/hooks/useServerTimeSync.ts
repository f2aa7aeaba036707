import { useEffect } from 'react';

import { isServerTimeKnown } from '../clock';
import { useRead } from '../reading/useRead';
import { getServerTime } from '../serverTime';
import { Time } from '../slices/time';
import { store } from '../store/store';
import { onAppStateChange } from './appState';
import { waitForInteractions } from './runAfterInteractions';
import { useInterval } from './timers';

/** In milliseconds: how often the phone's clock is looked at. */
const period = 10_000;

/** Asks for the server's time at the start, after each return to the app, and once the phone's clock has been set. */
export function useServerTimeSync(): void {
  const { refreshSilently, failure } = useRead(() => waitForInteractions().then(getServerTime), [], {
    refetchOnFocus: true,
  });
  useInterval(period, () => isServerTimeKnown() || refreshSilently(), failure === undefined);
  // Whoever is away may be at the settings.
  useEffect(() => onAppStateChange(() => store.dispatch(Time.updateServerTime({ lead: null }))), []);
}
