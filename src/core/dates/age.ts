import { type Time, toInstant } from './instants';

/** In whole years; not a number where the birth date can't be read. */
export const ageOf = (birthdate?: Time | null): number => toInstant().diff(toInstant(birthdate ?? ''), 'year');

export const isSeniorCitizen = (birthdate?: Time | null): boolean => ageOf(birthdate) >= 60;
