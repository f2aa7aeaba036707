import type { SystemState } from '@/core/slices/system';
import { type AnyPerson, userMaker } from '@/modules/queueTokens/people/userMaker';

type SavedPerson = AnyPerson & { mainspecialty?: string };

export type RecordPerson = { name?: string; profile_url?: string | null; mainspecialty?: string };

/**
 * Older versions of the app have saved patient records that weren't part of the account yet. Returns the doctor and the
 * patient of such a record.
 */
export function findSavedRecord({ tokenDataSave, doctorsSave, patientsSave }: SystemState, token: string) {
  const personKeys = tokenDataSave[token];
  if (!personKeys) return undefined;
  return {
    doctor: createRecordPerson(doctorsSave[personKeys.doctor]),
    patient: createRecordPerson(patientsSave[personKeys.patient]),
  };
}

function createRecordPerson(savedPerson: unknown): RecordPerson | undefined {
  if (!savedPerson) return undefined;
  const person = savedPerson as SavedPerson;
  const { name, avatar } = userMaker(person);
  return { name, profile_url: avatar, mainspecialty: person.mainspecialty };
}
