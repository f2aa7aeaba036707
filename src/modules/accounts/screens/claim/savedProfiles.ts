import type { SystemState } from '@/core/slices/system';
import { type AnyPerson, userMaker } from '@/modules/queueTokens/people/userMaker';

type SavedPerson = AnyPerson & { mainspecialty?: string };

export type ShownPerson = { name?: string; profile_url?: string | null; mainspecialty?: string };

/** Whom a record joins that an older version of the app left on the phone, and that the account doesn't hold yet. */
export function findSavedProfile({ tokenDataSave, doctorsSave, patientsSave }: SystemState, token: string) {
  const saved = tokenDataSave[token];
  return saved && { doctor: personOf(doctorsSave[saved.doctor]), patient: personOf(patientsSave[saved.patient]) };
}

function personOf(saved: unknown): ShownPerson | undefined {
  if (!saved) return undefined;
  const person = saved as SavedPerson;
  const { name, avatar } = userMaker(person);
  return { name, profile_url: avatar, mainspecialty: person.mainspecialty };
}
