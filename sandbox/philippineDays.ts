import { dayMs, hourMs } from './clock.ts';

const timeZoneOffset = 8 * hourMs;

/** Returns the calendar day in the Philippines, such as "2026-03-01". `daysLater` is added to the given time. */
export const formatPhilippineDay = (timestamp: number, daysLater = 0): string =>
  new Date(timestamp + timeZoneOffset + daysLater * dayMs).toISOString().slice(0, 10);

/**
 * Returns the start of the previous hour, such as "08:00". In the first hour of a day, returns "00:00", so that the
 * time is on the same day.
 */
export function getPreviousHour(timestamp: number): string {
  const previousHour = new Date(timestamp + timeZoneOffset).getUTCHours() - 1;
  return `${String(Math.max(0, previousHour)).padStart(2, '0')}:00`;
}

/** Converts a day and time in the Philippines to an ISO time in UTC. */
export const dayToISO = (calendarDay: string, time = '00:00'): string =>
  new Date(`${calendarDay}T${time}:00+08:00`).toISOString();

/** Returns the weekday as clinic schedules count it: 0 is Monday. */
export const getWeekday = (calendarDay: string): number => (new Date(calendarDay).getUTCDay() + 6) % 7;

/** Adds months and days to a day. One month after 31 January is in March. */
export function addToDay(calendarDay: string, months: number, days = 0): string {
  const date = new Date(calendarDay);
  date.setUTCMonth(date.getUTCMonth() + months, date.getUTCDate() + days);
  return date.toISOString().slice(0, 10);
}
