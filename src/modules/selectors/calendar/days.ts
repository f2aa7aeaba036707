import { getPhilippineToday } from '@/core/clock';
import { shifter } from '@/core/dates/days';
import { toInstant } from '@/core/dates/instants';
import { calendarDateFormat } from '@/core/dates/patterns';

/** One day of the calendar: "2024-03-07". Such texts compare as their days do. */
export type DayId = string;

export type DayRules = {
  /** By weekday, 0 for Sunday. Only the keys count. */
  allowedDays?: Record<number, unknown>;
  /** By day. Only the keys count. */
  blockedDates?: Record<DayId, unknown>;
  /** The days after today are out of reach, and not those before it. */
  disableFuture?: boolean;
  customMinDateId?: DayId;
  customMaxDateId?: DayId;
};

export const getTodayId = (): DayId => getPhilippineToday().format(calendarDateFormat);

/** Whether a day that was chosen earlier lies before the first that can still be booked. */
export const isPast = (day: DayId, first = getTodayId()): boolean => toInstant(day).isBefore(toInstant(first));

export const addDays = (day: DayId, days: number): DayId => toInstant(day).add(days, 'day').format(calendarDateFormat);

/** The weekday as schedules count it: 0 for Monday. */
export const getScheduleWeekday = (day: DayId): number => shifter(toInstant(day).day(), 1);

/** The first day of the month. */
export const normalizeDate = (day: DayId): DayId => `${day.slice(0, 7)}-01`;

export const incrementMonth = (day: DayId, direction: 'add' | 'sub'): DayId =>
  toInstant(normalizeDate(day))
    .add(direction === 'add' ? 1 : -1, 'month')
    .format(calendarDateFormat);

/** Whether the rules keep a day from being chosen. */
export function getDisabledDate(day: DayId, rules: DayRules, today = getTodayId()): boolean {
  const { customMinDateId: first, customMaxDateId: last } = rules;
  if (rules.disableFuture ? day > today : day < today) return true;
  return Boolean((first && day < first) || (last && day > last)) || isClosed(day, rules);
}

function isClosed(day: DayId, { allowedDays = {}, blockedDates = {} }: DayRules): boolean {
  if (!Object.keys(allowedDays).length && !Object.keys(blockedDates).length) return false;
  return !(toInstant(day).day() in allowedDays) || day in blockedDates;
}

/** The first day from this one on whose weekday is allowed and that is not blocked. */
export function nextOpenDay(start: DayId, rules: DayRules): DayId | undefined {
  // Each blocked day puts it off by a week at most.
  const reach = 7 * (Object.keys(rules.blockedDates ?? {}).length + 1);
  for (let days = 0; days < reach; days++) {
    const day = addDays(start, days);
    if (!isClosed(day, rules)) return day;
  }
  return undefined;
}

/** The month's weeks from Sunday to Saturday; the days of other months are left empty. */
export function getWeeks(month: DayId): (DayId | undefined)[][] {
  const first = toInstant(normalizeDate(month));
  const [lead, length] = [first.day(), first.daysInMonth()];
  return Array.from({ length: Math.ceil((lead + length) / 7) }, (_, week) =>
    Array.from({ length: 7 }, (_, weekday) => {
      const place = week * 7 + weekday - lead;
      return place >= 0 && place < length ? addDays(normalizeDate(month), place) : undefined;
    }),
  );
}
