import { getPhilippineToday } from '../clock';
import type { Time } from './instants';
import { toPhilMoment } from './philippineTime';

/** In whole years, by the days of the Philippine calendar; 0 where the birth date can't be read. */
export const calculateAge = (birthdate?: Time | null): number =>
  getPhilippineToday().diff(toPhilMoment(birthdate ?? '').startOf('day'), 'year');

export const isSeniorCitizen = (birthdate?: Time | null): boolean => calculateAge(birthdate) >= 60;
