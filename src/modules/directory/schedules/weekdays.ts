import type { ManipulateType } from 'dayjs';

import { shifter } from '@/core/dates/days';
import { type Time, toInstant } from '@/core/dates/instants';
import { twoDigits } from '@/core/text';

/**
 * Clinics count their weekdays from Monday: a schedule's `dayofweek`, the bits of an availability. Dates count them from
 * Sunday.
 */
export const adjustDateDayToBookingDay = (weekday: number): number => shifter(weekday, 1);
export const adjustBookingDayToDateDay = (dayofweek: number): number => shifter(dayofweek, 6);

/** How many days later the second weekday comes, 0 to 6; both counted from the same day. */
export const getDayGap = (from: number, to: number): number => shifter(to, from);

/** The id of a day; the month counts from 1. */
export const ymdToISO = (year: number, month: number, day: number): string =>
  `${year}-${twoDigits(month)}-${twoDigits(day)}`;

/** How many whole units the first time lies after the second. @unused */
export const getDateDiff = (time: Time, other: Time, unit: ManipulateType): number =>
  toInstant(time).diff(toInstant(other), unit);
