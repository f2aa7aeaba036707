import type { Dayjs } from 'dayjs';

import { getPhilippineToday } from '@/core/clock';
import type { Time } from '@/core/dates/instants';
import { dateFormat } from '@/core/dates/patterns';
import { toPhil, toPhilMoment } from '@/core/dates/philippineTime';

/** If the time is missing, returns an invalid date. */
export const toPhilippineDay = (time?: Time | null): Dayjs => toPhilMoment(time ?? '').startOf('day');

/** Without a birthdate, returns 'NULL', because analytics events contain this text for an unknown age. */
export const getAgeInMonths = (birthdate?: Time | null): number | 'NULL' =>
  birthdate ? getPhilippineToday().diff(toPhilippineDay(birthdate), 'month') : 'NULL';

/** Returns the two largest units of the age, such as "1 year & 2 weeks". */
export function getAge(birthdate?: Time | null, referenceTime?: Time): string {
  const referenceDay = referenceTime ? toPhilippineDay(referenceTime) : getPhilippineToday();
  const birthday = toPhilippineDay(birthdate);
  if (!birthday.isValid()) return 'N/A';
  const totalMonths = referenceDay.diff(birthday, 'month');
  const remainingDays = referenceDay.diff(birthday.add(totalMonths, 'month'), 'day');
  const unitCounts = {
    year: Math.trunc(totalMonths / 12),
    month: totalMonths % 12,
    week: Math.trunc(remainingDays / 7),
    day: remainingDays % 7,
  };
  const unitTexts = Object.entries(unitCounts)
    .filter(([, count]) => count > 0)
    .map(([unit, count]) => `${count} ${unit}${count > 1 ? 's' : ''}`);
  const isYoungerThanOneDay = !unitTexts.length;
  return isYoungerThanOneDay ? 'N/A' : unitTexts.slice(0, 2).join(' & ');
}

export const getBirthday = (date?: Time | null): string => toPhil(date, dateFormat);
