import type { Dayjs } from 'dayjs';

import { serverNow } from './dates/instants';
import { getStartOfPhilippineDay, philNow } from './dates/philippineTime';
import { store } from './store/store';

/** How far the server's clock is ahead of the phone's clock, in milliseconds. */
const getServerClockOffset = () => store.getState().Time.delta;

/** The current time on the server's clock, in UTC. Use this for times that are sent, saved or compared. */
export const getCurrentTime = (): Dayjs => serverNow(getServerClockOffset());

/** The current time in the Philippines. Use this for times that the patient sees. */
export const getPhilippineTime = (): Dayjs => philNow(getServerClockOffset());

/** The start of the current day in the Philippines. Use this to count days, months or years. */
export const getPhilippineToday = (): Dayjs => getStartOfPhilippineDay(getServerClockOffset());

/**
 * The time at which the app started, by the phone's current clock, in milliseconds. This value only changes when
 * somebody changes the phone's clock.
 */
export const getAppStartTime = (): number => Date.now() - performance.now();

const maxTimerInaccuracyMs = 5000;

/**
 * Whether the app knows the server's time exactly. False if the phone's clock may have changed since the server's last
 * response. The time is then only an estimate, so the app must not decide anything that can't be undone.
 */
export function isServerTimeKnown(): boolean {
  const { appStartTime: previousAppStartTime } = store.getState().Time;
  if (previousAppStartTime == null) return false;
  const clockChangeMs = Math.abs(getAppStartTime() - previousAppStartTime);
  return clockChangeMs < maxTimerInaccuracyMs;
}
