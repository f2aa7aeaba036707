import { getPhilippineToday } from '@/core/clock';
import { getTokenOfPatient } from '@/modules/queueTokens/people/patientKey';
import type { PatientRecord } from '@/modules/queueTokens/types';

import { getAgeInMonths, toPhilippineDay } from './age';

/** `gender` is always a text: "1" for a girl, "0" for a boy. */
export type Baby = Omit<PatientRecord, 'gender'> & {
  gender: string;
  token: string;
  ageStringInMonths: number | 'NULL';
};

export type Gender = 'FEMALE' | 'MALE';

export const getGender = (code?: string | number): Gender => (String(code) === '1' ? 'FEMALE' : 'MALE');

/** By calendar years, so until the end of the year of the fifth birthday. */
export function babyIsUnderFiveYearsOld(patient?: { birthdate?: string }): boolean {
  const years = getPhilippineToday().year() - toPhilippineDay(patient?.birthdate).year();
  return years >= 0 && years <= 5;
}

export const toBaby = (patient: PatientRecord): Baby => ({
  ...patient,
  gender: String(patient.gender ?? ''),
  token: getTokenOfPatient(patient.id),
  ageStringInMonths: getAgeInMonths(patient.birthdate),
});

export const getBabies = (patients: Record<string, PatientRecord> = {}, admitted: Record<string, true> = {}): Baby[] =>
  Object.values(patients)
    .filter((patient) => Object.hasOwn(admitted, getTokenOfPatient(patient.id)) && babyIsUnderFiveYearsOld(patient))
    .map(toBaby);
