import { getPhilippineToday } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { calendarDateFormat } from '@/core/dates/patterns';
import { adjustDateDayToBookingDay as toScheduleWeekday } from '@/core/dates/weekdays';

/** A day such as "2024-03-07". Two days can be compared with `<` and `>`. */
export type CalendarDate = string;

/**
 * Rules that limit which days the patient can select. Without rules, the patient can select today and all later days.
 */
export type DayRules = {
  /** The keys are the allowed weekdays, from 0 for Sunday to 6. The values don't matter. */
  allowedDays?: Record<number, unknown>;
  /** The keys are the blocked days. The values don't matter. */
  blockedDates?: Record<CalendarDate, unknown>;
  /** Allows only today and earlier days. */
  disableFuture?: boolean;
  customMinDateId?: CalendarDate;
  customMaxDateId?: CalendarDate;
};

export const getToday = (): CalendarDate => getPhilippineToday().format(calendarDateFormat);

export const isDayBefore = (day: CalendarDate, laterDay: CalendarDate): boolean =>
  toInstant(day).isBefore(toInstant(laterDay));

export const isPast = (day: CalendarDate): boolean => isDayBefore(day, getToday());

export const addDays = (day: CalendarDate, dayCount: number): CalendarDate =>
  toInstant(day).add(dayCount, 'day').format(calendarDateFormat);

/** Returns the weekday as a number from 0 for Monday to 6. The schedules of clinics use these numbers. */
export const getScheduleWeekday = (day: CalendarDate): number => toScheduleWeekday(toInstant(day).day());

/** Returns the first day of the month. */
export const normalizeDate = (day: CalendarDate): CalendarDate => `${day.slice(0, 7)}-01`;

/** Returns the first day of the next or the previous month. */
export function incrementMonth(day: CalendarDate, direction: 'add' | 'sub'): CalendarDate {
  const monthCount = direction === 'add' ? 1 : -1;
  return toInstant(normalizeDate(day)).add(monthCount, 'month').format(calendarDateFormat);
}

/** Whether the rules prevent the patient from selecting the day. */
export function getDisabledDate(day: CalendarDate, rules: DayRules, today = getToday()): boolean {
  const { disableFuture, customMinDateId: minDay, customMaxDateId: maxDay } = rules;
  const isOnWrongSideOfToday = disableFuture ? day > today : day < today;
  const isTooEarly = !!minDay && day < minDay;
  const isTooLate = !!maxDay && day > maxDay;
  return isOnWrongSideOfToday || isTooEarly || isTooLate || isClosed(day, rules);
}

function isClosed(day: CalendarDate, { allowedDays = {}, blockedDates = {} }: DayRules): boolean {
  const hasRules = Object.keys(allowedDays).length > 0 || Object.keys(blockedDates).length > 0;
  if (!hasRules) return false;
  const isAllowedWeekday = toInstant(day).day() in allowedDays;
  return !isAllowedWeekday || day in blockedDates;
}

/** Returns the first open day, beginning with `startDay`. Returns `undefined` if all days are closed. */
export function findNextOpenDay(startDay: CalendarDate, rules: DayRules): CalendarDate | undefined {
  const { blockedDates = {} } = rules;
  const week = [0, 1, 2, 3, 4, 5, 6].map((dayCount) => addDays(startDay, dayCount));
  const openDay = week.find((day) => !isClosed(day, rules));
  if (openDay) return openDay;
  // If the week is closed without any blocked days, all later weeks are closed, too.
  const hasBlockedDays = week.some((day) => day in blockedDates);
  return hasBlockedDays ? findNextOpenDay(addDays(startDay, 7), rules) : undefined;
}

/**
 * Returns the weeks of the month that contains the day. Each week has seven items, from Sunday to Saturday. An item is
 * `undefined` if its day belongs to another month.
 */
export function getWeeks(dayInMonth: CalendarDate): (CalendarDate | undefined)[][] {
  const firstDayOfMonth = normalizeDate(dayInMonth);
  const daysInMonth = toInstant(firstDayOfMonth).daysInMonth();
  const firstWeekday = toInstant(firstDayOfMonth).day();
  const weekCount = Math.ceil((firstWeekday + daysInMonth) / 7);

  const getDay = (weekIndex: number, weekday: number) => {
    const daysAfterFirst = weekIndex * 7 + weekday - firstWeekday;
    const isInMonth = daysAfterFirst >= 0 && daysAfterFirst < daysInMonth;
    return isInMonth ? addDays(firstDayOfMonth, daysAfterFirst) : undefined;
  };
  return Array.from({ length: weekCount }, (_, weekIndex) =>
    Array.from({ length: 7 }, (_, weekday) => getDay(weekIndex, weekday)),
  );
}
