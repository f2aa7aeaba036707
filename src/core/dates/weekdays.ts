import type { ManipulateType } from 'dayjs';

import { shifter } from '@/core/dates/days';
import { type Time, toInstant } from '@/core/dates/instants';
import { twoDigits } from '@/core/text';

/*
 * Clinic schedules and availability masks number the weekdays from Monday (0) to Sunday (6). `Date` and Day.js number
 * them from Sunday (0) to Saturday (6).
 */

/** Converts a weekday of a date (0 is Sunday) to a weekday of a clinic schedule (0 is Monday). */
export const adjustDateDayToBookingDay = (weekday: number): number => shifter(weekday, 1);

/** Converts a weekday of a clinic schedule (0 is Monday) to a weekday of a date (0 is Sunday). */
export const adjustBookingDayToDateDay = (weekday: number): number => shifter(weekday, 6);

/**
 * Returns the number of days from `fromWeekday` until the next `toWeekday`. Returns 0 if both weekdays are the same.
 */
export const getDayGap = (fromWeekday: number, toWeekday: number): number => shifter(toWeekday, fromWeekday);

/** Formats a date as "2024-03-07". January is month 1. */
export const ymdToISO = (year: number, month: number, day: number): string =>
  `${year}-${twoDigits(month)}-${twoDigits(day)}`;

/** Returns the number of whole days, hours or other units from `earlierTime` to `time`. @unused */
export const getDateDiff = (time: Time, earlierTime: Time, unit: ManipulateType): number =>
  toInstant(time).diff(toInstant(earlierTime), unit);
