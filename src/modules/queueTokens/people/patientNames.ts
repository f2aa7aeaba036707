import { toPhil } from '@/core/dates/philippineTime';
import { namesCombinerArgs, normalizeText } from '@/core/text';

import type { DoctorPatientsListState } from '../types';
import { getTokenOfPatient } from './patientKey';
import type { AnyPerson } from './userMaker';

const wholeName = ({ name, firstname, middlename, lastname }: AnyPerson) =>
  (name || namesCombinerArgs(firstname, middlename, lastname)).trim();

const firstName = (person: AnyPerson) => (person.firstname || wholeName(person)).trim();

const birthYear = ({ birthdate }: AnyPerson) => toPhil(birthdate, 'YYYY');

/** From the shortest to the one that tells the most. */
const forms = {
  /** With what is shortened before it: "Ma. Teresa". */
  firstWord: (person: AnyPerson) => /^((\S+\.|ma) +)*\S*/i.exec(firstName(person))?.[0] ?? '',
  firstName,
  wholeName,
  withYear: (person: AnyPerson) =>
    [wholeName(person), birthYear(person) && `(${birthYear(person)})`].filter(Boolean).join(' '),
};

export type NameForm = keyof typeof forms;

/**
 * How to call a patient so that nobody takes them for another of these: "Jose", or "Jose Reyes Jr." beside his father
 * Jose Reyes, or "Jose Reyes (2019)" if both have the same name. It is never shorter than the form asked for.
 */
export function getDistinctPatientName(
  patients: AnyPerson[],
  patient: AnyPerson,
  shortest: NameForm = 'firstWord',
): string {
  const names = Object.values(forms).slice(Object.keys(forms).indexOf(shortest));
  const isClear = (nameOf: (person: AnyPerson) => string) => {
    const name = normalizeText(nameOf(patient));
    return !patients.some((other) => normalizeText(nameOf(other)) === name && !isSamePerson(other, patient));
  };
  return (names.find(isClear) ?? forms.withYear)(patient);
}

/** The account's patients, less those whose record is merged or archived: nobody is taken for them. */
export const currentPatients = ({ patients, merged }: Pick<DoctorPatientsListState, 'patients' | 'merged'>) =>
  Object.values(patients).filter(({ id }) => !(getTokenOfPatient(id) in merged));

/** Several clinics may know one person. A request tells no birthday. */
export function isSamePerson(one: AnyPerson, other: AnyPerson): boolean {
  if (normalizeText(nameOnRecord(one)) !== normalizeText(nameOnRecord(other))) return false;
  const [year, otherYear] = [birthYear(one), birthYear(other)];
  return !year || !otherYear || year === otherYear;
}

/** Not every clinic notes the middle name. */
const nameOnRecord = (person: AnyPerson) =>
  person.firstname && person.lastname ? namesCombinerArgs(person.firstname, person.lastname) : wholeName(person);
