import { getPhilippineToday } from '@/core/clock';
import { getTokenFromPatientKey } from '@/modules/queueTokens/people/patientKey';
import type { StoredPatient } from '@/modules/queueTokens/types';

import { getAgeInMonths, toPhilippineDay } from './age';

export type Baby = Omit<StoredPatient, 'gender'> & {
  /** "1" for a girl, and "0" for a boy. Empty if the sex is unknown. */
  gender: string;
  /** The token of the baby's patient record (a patient's data at one doctor). */
  token: string;
  ageStringInMonths: number | 'NULL';
};

export type Gender = 'FEMALE' | 'MALE';

export const getGender = (genderCode?: string | number): Gender => (String(genderCode) === '1' ? 'FEMALE' : 'MALE');

/** A child counts as a baby until the end of the year in which the child turns five. */
export function babyIsUnderFiveYearsOld(patient?: { birthdate?: string }): boolean {
  const birthYear = toPhilippineDay(patient?.birthdate).year();
  const yearsSinceBirth = getPhilippineToday().year() - birthYear;
  return yearsSinceBirth >= 0 && yearsSinceBirth <= 5;
}

export const toBaby = (patient: StoredPatient): Baby => ({
  ...patient,
  gender: String(patient.gender ?? ''),
  token: getTokenFromPatientKey(patient.id),
  ageStringInMonths: getAgeInMonths(patient.birthdate),
});

/** `whitelistedTokens` contains the patient records that have a baby book. */
export function getBabies(
  patients: Record<string, StoredPatient> = {},
  whitelistedTokens: Record<string, true> = {},
): Baby[] {
  const babyPatients = Object.values(patients).filter(
    (patient) =>
      Object.hasOwn(whitelistedTokens, getTokenFromPatientKey(patient.id)) && babyIsUnderFiveYearsOld(patient),
  );
  return babyPatients.map(toBaby);
}
