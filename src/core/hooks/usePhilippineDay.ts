import { useSyncExternalStore } from 'react';

import { getPhilippineTime, getPhilippineToday } from '../clock';
import { calendarDateFormat } from '../dates/patterns';
import { philToday } from '../dates/philippineTime';
import { useAppSelector } from '../store/useAppSelector';
import { onAppStateChange } from './appState';

function onNewDay(notify: () => void): () => void {
  let timer: ReturnType<typeof setTimeout>;
  const waitForMidnight = () => {
    timer = setTimeout(() => {
      notify();
      waitForMidnight();
    }, getPhilippineToday().add(1, 'day').diff(getPhilippineTime()) + 1);
  };
  waitForMidnight();
  // A phone's timers stand still while the app is away.
  const stop = onAppStateChange(notify);
  return () => {
    clearTimeout(timer);
    stop();
  };
}

/** Today in the Philippines, "YYYY-MM-DD". Whoever names days by it is drawn again when the next one begins. */
export function usePhilippineDay(): string {
  const delta = useAppSelector((state) => state.Time.delta);
  return useSyncExternalStore(onNewDay, () => philToday(delta).format(calendarDateFormat));
}
