import { day, hour } from './clock.ts';

const offset = 8 * hour;

/** The calendar day of an instant in the Philippines, so many days on: "2026-03-01". */
export const formatPhilippineDay = (instant: number, daysOn = 0): string =>
  new Date(instant + offset + daysOn * day).toISOString().slice(0, 10);

/** The full hour before an instant on the same Philippine day: "08:00". */
export function hourBefore(instant: number): string {
  const before = new Date(instant + offset).getUTCHours() - 1;
  return `${String(Math.max(0, before)).padStart(2, '0')}:00`;
}

/** The instant at which a Philippine day reaches this time, as a text in UTC. */
export const toInstant = (dayID: string, time = '00:00'): string => new Date(`${dayID}T${time}:00+08:00`).toISOString();

/** The weekday as schedules count it: 0 is Monday. */
export const weekdayOf = (dayID: string): number => (new Date(dayID).getUTCDay() + 6) % 7;

/** A day so many months and days later; past the end of a month it runs over into the next. */
export function addToDay(dayID: string, months: number, days = 0): string {
  const date = new Date(dayID);
  date.setUTCMonth(date.getUTCMonth() + months, date.getUTCDate() + days);
  return date.toISOString().slice(0, 10);
}
