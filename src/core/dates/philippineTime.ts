import type { Dayjs } from 'dayjs';

import { serverNow, type Time, toInstant } from './instants';
import { dayDateShortHandFormat } from './patterns';

const hoursAhead = 8;

/**
 * The wall clock in the Philippines, for everything that is shown or counted in days: a value in UTC mode, 8 hours
 * ahead of the instant. So its ISO text is no instant; `fromPhilMoment` gives that back.
 */
export const toPhilMoment = (time: Time | null | undefined): Dayjs => toInstant(time).add(hoursAhead, 'hour');

/** The true instant of a Philippine wall-clock value. */
export const fromPhilMoment = (philippine: Dayjs): Dayjs => philippine.subtract(hoursAhead, 'hour');

/** The time as a text in Philippine time; empty when there is none or it cannot be read. */
export function toPhil(time: Time | null | undefined, pattern: string): string {
  const moment = toPhilMoment(time ?? '');
  return moment.isValid() ? moment.format(pattern) : '';
}

/** Says that an hour is Philippine, on a phone whose own clock shows another one on that day; empty on all others. */
export function getTimezoneNote(at?: Time | null): string {
  const minutesBehind = toInstant(at || undefined)
    .toDate()
    .getTimezoneOffset();
  return minutesBehind === -60 * hoursAhead ? '' : '(PH\u00a0time)';
}

/** A visit's hours in words, with that note; no line breaks within one. What is sent or compared goes without. */
export function withTimezoneNote(hours = '', at?: Time | null): string {
  const whole = hours.replace(/(\d) ([ap]m)\b/gi, '$1\u00a0$2');
  return whole && getTimezoneNote(at) ? `${whole} ${getTimezoneNote(at)}` : whole;
}

/** The hour of a visit, as it is shown. */
export const formatVisitTime = (time: Time | null | undefined, pattern = 'h:mm a'): string =>
  withTimezoneNote(toPhil(time, pattern), time);

/** The day of a visit that is "Today" or "Tomorrow": a phone abroad may have another day, so there it is the date. */
export const formatVisitDay = (time: Time | null | undefined, word: string, pattern = dayDateShortHandFormat): string =>
  (getTimezoneNote(time) && toPhil(time, pattern)) || word;

/** The Philippine wall clock by the server's clock; `delta` as in `serverNow`. */
export const philNow = (delta: number | null | undefined): Dayjs => toPhilMoment(serverNow(delta));

/** The start of today in the Philippines by the server's clock. */
export const philToday = (delta: number | null | undefined): Dayjs => philNow(delta).startOf('day');

/** How many days a Philippine wall-clock value lies after today: 0 today, -1 yesterday. */
export const daysFromToday = (philippine: Dayjs, delta: number | null | undefined): number =>
  philippine.startOf('day').diff(philToday(delta), 'day');
