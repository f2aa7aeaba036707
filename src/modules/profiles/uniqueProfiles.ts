import { getDistinctPatientName } from '@/modules/queueTokens/people/patientNames';
import type { DoctorPatientsListState, StoredDoctor } from '@/modules/queueTokens/types';

type PatientRecords = Pick<DoctorPatientsListState, 'data' | 'patients' | 'doctors' | 'merged'>;

type Person = {
  /** Consists of the name and the birthdate. */
  uniqueKey: string;
  firstname?: string;
  lastname?: string;
  birthdate?: string;
  doctors: StoredDoctor[];
  /**
   * Whether the person has a patient record (a patient's data at one doctor) that the clinic has neither merged nor
   * archived.
   */
  hasActiveRecord: boolean;
};

/** `name` is the name to show for this person. */
export type UniqueProfile = Person & { name: string };

const createKey = (...parts: (string | undefined)[]): string => parts.join('-').replace(/\s/g, '').toLowerCase();

const getNameKey = ({ firstname, lastname }: Person): string => createKey(firstname, lastname);

function isDuplicate(duplicate: Person, { original }: { original: Person }): boolean {
  const hasSameName = getNameKey(duplicate) === getNameKey(original);
  return hasSameName && duplicate.doctors.every((doctor) => original.doctors.includes(doctor));
}

/**
 * Groups the patient records by person, because several clinics can have a record of the same person. Returns each
 * person once, with all of their doctors.
 */
function groupRecordsByPerson(patientRecords: PatientRecords): Person[] {
  const { data: recordsByToken, patients, doctors, merged: mergedTokens } = patientRecords;
  const people: Record<string, Person> = {};
  for (const [token, patientRecord] of Object.entries(recordsByToken)) {
    const patient = patients[patientRecord.patient];
    const doctor = doctors[patientRecord.doctor];
    if (!patient) continue;
    const { firstname, lastname, birthdate } = patient;
    const uniqueKey = createKey(firstname, lastname, birthdate);
    people[uniqueKey] ??= { uniqueKey, firstname, lastname, birthdate, doctors: [], hasActiveRecord: false };
    const person = people[uniqueKey];
    const isMergedOrArchived = token in mergedTokens;
    if (!isMergedOrArchived) person.hasActiveRecord = true;
    if (doctor && !person.doctors.includes(doctor)) person.doctors.push(doctor);
  }
  return Object.values(people);
}

/** Whether the person has no active record, but is the duplicate of a person who has one. */
function isInactiveDuplicate(person: Person, people: Person[]): boolean {
  if (person.hasActiveRecord) return false;
  return people.some((otherPerson) => otherPerson.hasActiveRecord && isDuplicate(person, { original: otherPerson }));
}

/** Returns the people who have a patient record in this account, sorted by name. */
export function getUniquePatientProfiles(patientRecords: PatientRecords): UniqueProfile[] {
  const people = groupRecordsByPerson(patientRecords);
  const shownPeople = people
    // A clinic can merge records of the same patient that have different birthdates. Only show the remaining birthdate.
    .filter((person) => !isInactiveDuplicate(person, people))
    // `uniqueKey` starts with the name.
    .sort((a, b) => a.uniqueKey.localeCompare(b.uniqueKey));
  return shownPeople.map((person) => ({
    ...person,
    // If another person has the same name, the name to show also contains the year of birth.
    name: getDistinctPatientName(shownPeople, person, 'wholeName'),
    doctors: [...person.doctors].sort((a, b) => a.name.localeCompare(b.name)),
  }));
}
