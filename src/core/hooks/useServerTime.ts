import { useEffect } from 'react';

import { isTimeKnown } from '../clock';
import { useRead } from '../reading/useRead';
import { getServerTime } from '../serverTime';
import { Time } from '../slices/time';
import { store } from '../store/store';
import { untilIdle } from './afterInteractions';
import { useEvery } from './timers';
import { onAppState } from './useForeground';

/** In milliseconds: how often the phone's clock is looked at. */
const period = 10_000;

/** Asks for the server's time at the start, after each return to the app, and once the phone's clock has been set. */
export function useServerTime(): void {
  const { catchUp, failure } = useRead(() => untilIdle().then(getServerTime), [], { follows: true });
  useEvery(period, () => isTimeKnown() || catchUp(), failure === undefined);
  // Whoever is away may be at the settings.
  useEffect(() => onAppState(() => store.dispatch(Time.updateServerTime({ lead: null }))), []);
}
