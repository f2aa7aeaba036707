import type { Dayjs } from 'dayjs';

import { serverNow } from './dates/instants';
import { philNow, philToday } from './dates/philippineTime';
import { store } from './store/store';

/** How far the server's clock is ahead of the phone's clock, in milliseconds. */
const getServerClockLead = () => store.getState().Time.delta;

/** The current time on the server's clock, in UTC. Use this for times that are sent, saved or compared. */
export const getCurrentTime = (): Dayjs => serverNow(getServerClockLead());

/** The current time in the Philippines. Use this for times that the patient sees, and to count days. */
export const getPhilippineTime = (): Dayjs => philNow(getServerClockLead());
/** The start of the current day in the Philippines. */
export const getPhilippineToday = (): Dayjs => philToday(getServerClockLead());

/**
 * The time at which the app started, by the phone's current clock, in milliseconds. This value only changes when
 * somebody changes the phone's clock.
 */
export const getAppStartTime = (): number => Date.now() - performance.now();

/** A change of `getAppStartTime` by less than this can be an inaccuracy of the timers. */
const maxClockInaccuracyMs = 5000;

/**
 * Whether the app knows the server's time exactly. This isn't the case if the phone's clock may have been changed since
 * the server's last response. The app then still uses the last known difference between the clocks, but must not decide
 * anything that can't be undone.
 */
export function isServerTimeKnown(): boolean {
  const { appStartTime: previousAppStartTime } = store.getState().Time;
  if (previousAppStartTime == null) return false;
  // If somebody sets the phone's clock one hour ahead, the app seems to have started one hour later.
  const clockChangeMs = Math.abs(getAppStartTime() - previousAppStartTime);
  return clockChangeMs < maxClockInaccuracyMs;
}
