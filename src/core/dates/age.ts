import { getPhilippineToday } from '../clock';
import type { Time } from './instants';
import { toPhilMoment } from './philippineTime';

const seniorCitizenAge = 60;

/** The age in whole years, by the date in the Philippines. Returns 0 for an invalid birth date. */
export function calculateAge(birthdate?: Time | null): number {
  const birthday = toPhilMoment(birthdate ?? '').startOf('day');
  return getPhilippineToday().diff(birthday, 'year');
}

export const isSeniorCitizen = (birthdate?: Time | null): boolean => calculateAge(birthdate) >= seniorCitizenAge;
