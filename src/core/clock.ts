import type { Dayjs } from 'dayjs';

import { serverNow } from './dates/instants';
import { philNow, philToday } from './dates/philippineTime';
import { store } from './store/store';

/** How far the server's clock is ahead of the phone's, as last heard. */
const delta = () => store.getState().Time.delta;

/** The true instant now by the server's clock: to send, store or compare. */
export const getCurrentTime = (): Dayjs => serverNow(delta());

/** Now and the start of today on Philippine clocks: to show, or to count days from. */
export const getPhilippineTime = (): Dayjs => philNow(delta());
export const getPhilippineToday = (): Dayjs => philToday(delta());

/** How far the phone's clock is ahead of one that nobody can set. */
export const getClockLead = (): number => Date.now() - performance.now();

/** In milliseconds: less than this is no other time. */
const tolerance = 5000;

/**
 * Whether the server has told its time since the phone's clock may last have been set. Until then the last known
 * difference goes on, but nothing that can't be taken back is decided by it.
 */
export function isServerTimeKnown(): boolean {
  const { lead } = store.getState().Time;
  return lead != null && Math.abs(getClockLead() - lead) < tolerance;
}
