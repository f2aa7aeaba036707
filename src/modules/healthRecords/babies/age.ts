import type { Dayjs } from 'dayjs';

import { getPhilippineToday } from '@/core/clock';
import type { Time } from '@/core/dates/instants';
import { dateFormat } from '@/core/dates/patterns';
import { toPhil, toPhilMoment } from '@/core/dates/philippineTime';

/** The calendar day in the Philippines, as a wall-clock value; invalid without a time. Ages count in such days. */
export const toPhilippineDay = (time?: Time | null): Dayjs => toPhilMoment(time ?? '').startOf('day');

export const getAgeInMonths = (birthdate?: Time | null): number | 'NULL' =>
  birthdate ? getPhilippineToday().diff(toPhilippineDay(birthdate), 'month') : 'NULL';

/** The two greatest parts of the age, as in "1 year & 2 weeks". */
export function getAge(birthdate?: Time | null, at?: Time): string {
  const day = at ? toPhilippineDay(at) : getPhilippineToday();
  const birthday = toPhilippineDay(birthdate);
  const months = day.diff(birthday, 'month');
  const days = day.diff(birthday.add(months, 'month'), 'day');
  const counts = { year: Math.trunc(months / 12), month: months % 12, week: Math.trunc(days / 7), day: days % 7 };
  const parts = Object.entries(counts)
    .filter(([, count]) => count > 0)
    .map(([unit, count]) => `${count} ${unit}${count > 1 ? 's' : ''}`);
  return parts.slice(0, 2).join(' & ') || 'N/A';
}

export const getBirthday = (date?: Time | null): string => toPhil(date, dateFormat);
