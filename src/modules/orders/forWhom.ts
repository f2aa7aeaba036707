import type { RootState } from '@/core/store/rootReducer';
import { isSamePerson } from '@/modules/queueTokens/people/patientNames';
import type { AnyPerson } from '@/modules/queueTokens/people/userMaker';

/** The records of an order's patients, or the name of one without a record; and who gets it. */
export type ForWhom = { tokens: string[]; contactperson?: string };

const patientsOf = (tokens: string[], { DoctorPatientsList: { data, patients } }: RootState) =>
  tokens.map((token): AnyPerson => patients[data[token]?.patient ?? ''] ?? { name: token });

const areAmong = (some: AnyPerson[], all: AnyPerson[]) =>
  some.every((one) => all.some((other) => isSamePerson(one, other)));

export const areStillPatients = (tokens: string[], present: string[], state: RootState): boolean =>
  areAmong(patientsOf(tokens, state), patientsOf(present, state));

/**
 * Whether an order may have been for the patients of the present one. Without a prescription that is for whoever gets
 * it, and who will get the present one is still open: it may be any of those, or the account's owner.
 */
export function suits({ tokens, contactperson }: ForWhom, presentTokens: string[], state: RootState): boolean {
  const present = patientsOf(presentTokens, state);
  if (!tokens.length) return !present.length || areAmong([{ name: contactperson }], present);
  return areAmong(patientsOf(tokens, state), present.length ? present : [state.Account.details]);
}
