import { toPhil } from '@/core/dates/philippineTime';
import { namesCombinerArgs, normalizeText } from '@/core/text';

import type { DoctorPatientsListState } from '../types';
import { getTokenFromPatientKey } from './patientKey';
import type { AnyPerson } from './userMaker';

/** The first word of a name, with the abbreviations before it, such as "Ma. Teresa". */
const firstWordPattern = /^((\S+\.|ma) +)*\S*/i;

function getWholeName({ name, firstname, middlename, lastname }: AnyPerson): string {
  const wholeName = name || namesCombinerArgs(firstname, middlename, lastname);
  return wholeName.trim();
}

const getFirstName = (person: AnyPerson) => (person.firstname || getWholeName(person)).trim();

const getFirstWord = (person: AnyPerson) => firstWordPattern.exec(getFirstName(person))?.[0] ?? '';

const getBirthYear = ({ birthdate }: AnyPerson) => toPhil(birthdate, 'YYYY');

function getNameWithYear(person: AnyPerson): string {
  const wholeName = getWholeName(person);
  const birthYear = getBirthYear(person);
  return birthYear ? `${wholeName} (${birthYear})`.trim() : wholeName;
}

/** The forms of a person's name, from the shortest to the longest. */
const nameForms = {
  firstWord: getFirstWord,
  firstName: getFirstName,
  wholeName: getWholeName,
  withYear: getNameWithYear,
};

export type NameForm = keyof typeof nameForms;

/**
 * Returns the shortest form of a patient's name that no other patient in the list has:
 *
 * - "Jose"
 * - "Jose Reyes", if there is another Jose
 * - "Jose Reyes (2019)", with the year of birth, if there is another Jose Reyes
 *
 * The name is never shorter than `shortestForm`.
 */
export function getDistinctPatientName(
  patients: AnyPerson[],
  patient: AnyPerson,
  shortestForm: NameForm = 'firstWord',
): string {
  const allForms = Object.keys(nameForms) as NameForm[];
  const allowedForms = allForms.slice(allForms.indexOf(shortestForm));
  const isDistinct = (nameForm: NameForm) => {
    const getName = nameForms[nameForm];
    const patientName = normalizeText(getName(patient));
    const namesakes = patients.filter((otherPatient) => normalizeText(getName(otherPatient)) === patientName);
    return namesakes.every((namesake) => isSamePerson(namesake, patient));
  };
  const distinctForm = allowedForms.find(isDistinct) ?? 'withYear';
  return nameForms[distinctForm](patient);
}

/** Returns the account's patients, except those whose patient record was merged or archived by the clinic. */
export function getActivePatients(state: Pick<DoctorPatientsListState, 'patients' | 'merged'>) {
  const { patients, merged: mergedRecords } = state;
  return Object.values(patients).filter(({ id: patientKey }) => {
    const token = getTokenFromPatientKey(patientKey);
    return !(token in mergedRecords);
  });
}

/**
 * Whether `a` and `b` describe the same person, for example a patient who has records at two clinics. If a year of
 * birth is missing, as in a booking request, only compares the names.
 */
export function isSamePerson(a: AnyPerson, b: AnyPerson): boolean {
  const hasSameName = normalizeText(getComparableName(a)) === normalizeText(getComparableName(b));
  if (!hasSameName) return false;
  const [yearA, yearB] = [getBirthYear(a), getBirthYear(b)];
  return !yearA || !yearB || yearA === yearB;
}

/** Leaves out the middle name if possible, because some clinics don't save middle names. */
const getComparableName = (person: AnyPerson) =>
  person.firstname && person.lastname ? namesCombinerArgs(person.firstname, person.lastname) : getWholeName(person);
