import type { Dayjs } from 'dayjs';

import { getPhilippineToday } from '@/core/clock';
import type { Time } from '@/core/dates/instants';
import { dateFormat } from '@/core/dates/patterns';
import { toPhil, toPhilMoment } from '@/core/dates/philippineTime';

/**
 * Returns the start of the day in Philippine time, like `toPhilMoment`. Use this to calculate an age. The result is
 * invalid if the time is missing.
 */
export const toPhilippineDay = (time?: Time | null): Dayjs => toPhilMoment(time ?? '').startOf('day');

export const getAgeInMonths = (birthdate?: Time | null): number | 'NULL' =>
  birthdate ? getPhilippineToday().diff(toPhilippineDay(birthdate), 'month') : 'NULL';

/**
 * Returns the age today, or at the given time, such as "1 year & 2 weeks". The text contains only the two largest
 * units.
 */
export function getAge(birthdate?: Time | null, at?: Time): string {
  const ageDay = at ? toPhilippineDay(at) : getPhilippineToday();
  const birthday = toPhilippineDay(birthdate);
  const totalMonths = ageDay.diff(birthday, 'month');
  const remainingDays = ageDay.diff(birthday.add(totalMonths, 'month'), 'day');
  const unitCounts = {
    year: Math.trunc(totalMonths / 12),
    month: totalMonths % 12,
    week: Math.trunc(remainingDays / 7),
    day: remainingDays % 7,
  };
  const unitTexts = Object.entries(unitCounts)
    .filter(([, count]) => count > 0)
    .map(([unit, count]) => `${count} ${unit}${count > 1 ? 's' : ''}`);
  return unitTexts.slice(0, 2).join(' & ') || 'N/A';
}

export const getBirthday = (date?: Time | null): string => toPhil(date, dateFormat);
