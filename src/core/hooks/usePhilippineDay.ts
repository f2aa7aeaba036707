import { useSyncExternalStore } from 'react';

import { getPhilippineTime, getPhilippineToday } from '../clock';
import { calendarDateFormat } from '../dates/patterns';
import { getStartOfPhilippineDay } from '../dates/philippineTime';
import { useAppSelector } from '../store/useAppSelector';
import { onAppStateChange } from './appState';

/**
 * Calls the listener whenever a new day may have begun in the Philippines. The listener has to compare the date itself.
 */
function onPossibleNewDay(listener: () => void): () => void {
  let timer: ReturnType<typeof setTimeout>;
  const waitForMidnight = () => {
    const midnight = getPhilippineToday().add(1, 'day');
    // One millisecond more, so that the new day has begun when the listener is called.
    const delay = midnight.diff(getPhilippineTime()) + 1;
    timer = setTimeout(() => {
      listener();
      waitForMidnight();
    }, delay);
  };
  waitForMidnight();
  // Timers do not run while the app is in the background, so a new day may have begun when the app returns.
  const removeAppStateListener = onAppStateChange(listener);
  return () => {
    clearTimeout(timer);
    removeAppStateListener();
  };
}

/** Returns today's date in the Philippines as "YYYY-MM-DD". The component renders again when the next day begins. */
export function usePhilippineDay(): string {
  const serverTimeDelta = useAppSelector((state) => state.Time.delta);
  return useSyncExternalStore(onPossibleNewDay, () =>
    getStartOfPhilippineDay(serverTimeDelta).format(calendarDateFormat),
  );
}
