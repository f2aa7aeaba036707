import { patientNameAmong } from '@/modules/queueTokens/people/patientNames';
import type { DoctorPatientsListState, DoctorRecord } from '@/modules/queueTokens/types';

type Records = Pick<DoctorPatientsListState, 'data' | 'patients' | 'doctors'>;

/** A person with all doctors who keep a record of them. */
export type UniqueProfile = Person & { name: string };

type Person = {
  uniqueKey: string;
  firstname?: string;
  lastname?: string;
  birthdate?: string;
  doctors: DoctorRecord[];
};

const keyOf = (...parts: (string | undefined)[]) => parts.join('-').replace(/\s/g, '').toLowerCase();

/** The people whom the account's records are about, each once: several clinics may know one person. */
export function getUniquePatientProfiles({ data, patients, doctors }: Records): UniqueProfile[] {
  const profiles: Record<string, Person> = {};
  for (const entry of Object.values(data)) {
    const patient = patients[entry.patient];
    const doctor = doctors[entry.doctor];
    if (!patient) continue;
    const { firstname, lastname, birthdate } = patient;
    const uniqueKey = keyOf(firstname, lastname, birthdate);
    profiles[uniqueKey] ??= { uniqueKey, firstname, lastname, birthdate, doctors: [] };
    const profile = profiles[uniqueKey];
    if (doctor && !profile.doctors.includes(doctor)) profile.doctors.push(doctor);
  }
  const sorted = Object.values(profiles).sort((a, b) => a.uniqueKey.localeCompare(b.uniqueKey));
  for (const profile of sorted) profile.doctors.sort((a, b) => a.name.localeCompare(b.name));
  return sorted.map((profile) => ({ ...profile, name: patientNameAmong(sorted, profile, 'wholeName') }));
}
