import type { SystemState } from '@/core/slices/system';
import { type AnyPerson, userMaker } from '@/modules/queueTokens/people/userMaker';

type SavedPerson = AnyPerson & { mainspecialty?: string };

export type ProfilePerson = { name?: string; profile_url?: string | null; mainspecialty?: string };

/**
 * Returns the doctor and the patient of a patient record that was saved by an older version of the app. The account
 * doesn't contain such a record until the patient claims it.
 */
export function findSavedProfile({ tokenDataSave, doctorsSave, patientsSave }: SystemState, token: string) {
  const savedRecord = tokenDataSave[token];
  if (!savedRecord) return undefined;
  return {
    doctor: createProfilePerson(doctorsSave[savedRecord.doctor]),
    patient: createProfilePerson(patientsSave[savedRecord.patient]),
  };
}

function createProfilePerson(savedPerson: unknown): ProfilePerson | undefined {
  if (!savedPerson) return undefined;
  const person = savedPerson as SavedPerson;
  const { name, avatar } = userMaker(person);
  return { name, profile_url: avatar, mainspecialty: person.mainspecialty };
}
