import { philippineToday } from '../clock';
import type { Time } from './instants';
import { toPhilMoment } from './philippineTime';

/** In whole years, by the days of the Philippine calendar; 0 where the birth date can't be read. */
export const ageOf = (birthdate?: Time | null): number =>
  philippineToday().diff(toPhilMoment(birthdate ?? '').startOf('day'), 'year');

export const isSeniorCitizen = (birthdate?: Time | null): boolean => ageOf(birthdate) >= 60;
