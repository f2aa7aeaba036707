import { useAppSelector } from '@/core/store/useAppSelector';
import { folded } from '@/core/text';

import type { AnyPerson } from './userMaker';

const firstNameOf = ({ firstname, displayname, name }: AnyPerson = {}) =>
  (firstname || displayname || name || '').trim();

const firstWordOf = (name: string) => name.split(' ')[0] ?? '';

/**
 * "Maria" for Maria Teresa Santos, but "Maria Teresa" where another of the account's patients is a Maria, too. With
 * several patients, a screen that is about one says which.
 */
export function usePatientName(patient?: AnyPerson): { name: string; isOneOfSeveral: boolean } {
  const patients = useAppSelector((state) => state.DoctorPatientsList.patients);
  const requests = useAppSelector((state) => state.EventsList.newRequestsData);
  const whole = firstNameOf(patient);
  const others = [...Object.values(patients), ...Object.values(requests)]
    .map((other) => folded(firstNameOf(other)))
    .filter((other) => other !== folded(whole));
  const isShared = others.some((other) => firstWordOf(other) === firstWordOf(folded(whole)));
  return { name: isShared ? whole : firstWordOf(whole), isOneOfSeveral: others.length > 0 };
}
