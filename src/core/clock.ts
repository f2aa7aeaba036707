import type { Dayjs } from 'dayjs';

import { serverNow } from './dates/instants';
import { philNow, philToday } from './dates/philippineTime';
import { store } from './store/store';

/** How far the server's clock is ahead of the phone's clock, in milliseconds. */
const getServerLead = () => store.getState().Time.delta;

/** The current time on the server's clock, in UTC. Use this for times that are sent, saved or compared. */
export const getCurrentTime = (): Dayjs => serverNow(getServerLead());

/** The current time in the Philippines. Use this for times that the patient sees, and to count days. */
export const getPhilippineTime = (): Dayjs => philNow(getServerLead());
/** The start of the current day in the Philippines. */
export const getPhilippineToday = (): Dayjs => philToday(getServerLead());

/**
 * The difference between the phone's clock and the time since the app started, in milliseconds. It only changes when
 * somebody changes the phone's clock.
 */
export const getClockLead = (): number => Date.now() - performance.now();

/** A smaller change of `getClockLead` can be an inaccuracy. */
const maxInaccuracyMs = 5000;

/**
 * Whether the app knows the server's time exactly. This isn't the case if the phone's clock may have been changed since
 * the server's last response. The app then still uses the last known difference between the clocks, but must not decide
 * anything that can't be undone.
 */
export function isServerTimeKnown(): boolean {
  const { lead: previousClockLead } = store.getState().Time;
  if (previousClockLead == null) return false;
  const clockChangeMs = Math.abs(getClockLead() - previousClockLead);
  return clockChangeMs < maxInaccuracyMs;
}
