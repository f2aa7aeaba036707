import type { Dayjs } from 'dayjs';

import { serverNow, type Time, toInstant } from './instants';
import { dayDateShortHandFormat } from './patterns';

const philippineOffsetHours = 8;

/**
 * Converts a time to Philippine time. Use this to show a time or to count days.
 *
 * The returned object is in UTC mode but 8 hours ahead, so that its hours and days are Philippine ones. Its ISO string
 * is therefore wrong. Use `convertPhilippineTimeToUTC` before sending or saving the time.
 */
export const toPhilMoment = (time: Time | null | undefined): Dayjs =>
  toInstant(time).add(philippineOffsetHours, 'hour');

/** Converts a value of `toPhilMoment`, which is 8 hours ahead of the actual time, back to the actual time in UTC. */
export const convertPhilippineTimeToUTC = (philippineTime: Dayjs): Dayjs =>
  philippineTime.subtract(philippineOffsetHours, 'hour');

/** Formats a time as Philippine time. Returns '' if the time is missing or invalid. */
export function toPhil(time: Time | null | undefined, pattern: string): string {
  // For `undefined`, `toPhilMoment` would return the current time. For '', it returns an invalid date.
  const philippineTime = toPhilMoment(time ?? '');
  return philippineTime.isValid() ? philippineTime.format(pattern) : '';
}

/**
 * Returns "(PH time)" if the phone is in another time zone than the Philippines, otherwise ''. The result depends on
 * the date, because some time zones have the same time as the Philippines only in winter.
 */
export function getTimezoneNote(time?: Time | null): string {
  const date = toInstant(time || undefined).toDate();
  const minutesBehindUTC = date.getTimezoneOffset();
  const isPhilippineOffset = minutesBehindUTC === -60 * philippineOffsetHours;
  return isPhilippineOffset ? '' : '(PH\u00a0time)';
}

/**
 * Adds "(PH time)" to hours such as "9:30 pm" if the phone is in another time zone. Only for texts that the patient
 * sees.
 */
export function withTimezoneNote(hours = '', time?: Time | null): string {
  const unbreakableHours = hours.replace(/(\d) ([ap]m)\b/gi, '$1\u00a0$2');
  const timezoneNote = getTimezoneNote(time);
  return unbreakableHours && timezoneNote ? `${unbreakableHours} ${timezoneNote}` : unbreakableHours;
}

export const formatAppointmentTime = (time: Time | null | undefined, pattern = 'h:mm a'): string =>
  withTimezoneNote(toPhil(time, pattern), time);

/**
 * Returns `relativeDay`, which is "Today" or "Tomorrow" in the Philippines. On a phone in another time zone, returns
 * the date instead, because the relative day can differ there.
 */
export function formatAppointmentDay(
  time: Time | null | undefined,
  relativeDay: string,
  pattern = dayDateShortHandFormat,
): string {
  if (!getTimezoneNote(time)) return relativeDay;
  return toPhil(time, pattern) || relativeDay;
}

/**
 * The current Philippine time on the server's clock. `delta` is how far the server's clock is ahead of the phone's
 * clock, in milliseconds.
 */
export const philNow = (delta: number | null | undefined): Dayjs => toPhilMoment(serverNow(delta));

export const getStartOfPhilippineDay = (delta: number | null | undefined): Dayjs => philNow(delta).startOf('day');

/** Returns 0 for today, and -1 for yesterday. */
export const daysFromToday = (philippineTime: Dayjs, delta: number | null | undefined): number =>
  philippineTime.startOf('day').diff(getStartOfPhilippineDay(delta), 'day');
