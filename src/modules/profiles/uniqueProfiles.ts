import { getDistinctPatientName } from '@/modules/queueTokens/people/patientNames';
import type { DoctorPatientsListState, DoctorRecord } from '@/modules/queueTokens/types';

type Records = Pick<DoctorPatientsListState, 'data' | 'patients' | 'doctors' | 'merged'>;

/** A person with all doctors who keep a record of them. */
export type UniqueProfile = Person & { name: string };

type Person = {
  uniqueKey: string;
  firstname?: string;
  lastname?: string;
  birthdate?: string;
  doctors: DoctorRecord[];
  /** Some clinic keeps a record of them that is neither merged nor archived. */
  isCurrent?: boolean;
};

const keyOf = (...parts: (string | undefined)[]) => parts.join('-').replace(/\s/g, '').toLowerCase();

/** Their doctors know somebody else of the same name. */
const isDoubleOf = (person: Person, other: Person) =>
  keyOf(person.firstname, person.lastname) === keyOf(other.firstname, other.lastname) &&
  person.doctors.every((doctor) => other.doctors.includes(doctor));

/**
 * The people whom the account's records are about, each once: several clinics may know one person, and a clinic may have
 * merged a record with another birthday into hers.
 */
export function getUniquePatientProfiles({ data, patients, doctors, merged }: Records): UniqueProfile[] {
  const profiles: Record<string, Person> = {};
  for (const [token, entry] of Object.entries(data)) {
    const patient = patients[entry.patient];
    const doctor = doctors[entry.doctor];
    if (!patient) continue;
    const { firstname, lastname, birthdate } = patient;
    const uniqueKey = keyOf(firstname, lastname, birthdate);
    profiles[uniqueKey] ??= { uniqueKey, firstname, lastname, birthdate, doctors: [] };
    const profile = profiles[uniqueKey];
    profile.isCurrent ||= !(token in merged);
    if (doctor && !profile.doctors.includes(doctor)) profile.doctors.push(doctor);
  }
  const all = Object.values(profiles);
  const sorted = all
    .filter((profile) => profile.isCurrent || !all.some((other) => other.isCurrent && isDoubleOf(profile, other)))
    .sort((a, b) => a.uniqueKey.localeCompare(b.uniqueKey));
  for (const profile of sorted) profile.doctors.sort((a, b) => a.name.localeCompare(b.name));
  return sorted.map((profile) => ({ ...profile, name: getDistinctPatientName(sorted, profile, 'wholeName') }));
}
