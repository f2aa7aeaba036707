import { calculateAge } from '@/core/dates/age';

import { isNewPatient, subFormOf } from '../answers';
import { MAX_REASON_LENGTH, NEW_PATIENT } from '../constants';
import { withNoneInUse } from '../subForms';
import type { BookingItems } from '../types';
import type { Known } from './known';

/**
 * What the assistant heard of somebody of another age is no reason to see a known patient. It comes back with its own,
 * and never takes the place of what was typed.
 */
export function withFittingReason(data: BookingItems, { session }: Pick<Known, 'session'>): BookingItems {
  const heard = session?.complaint?.slice(0, MAX_REASON_LENGTH);
  if (!heard) return data;
  const { consultReason, patientProfile } = data;
  const isKnownPatient = patientProfile.value && !isNewPatient(data);
  const fits = !isKnownPatient || calculateAge(subFormOf(patientProfile).birthdate?.value) === session?.age;
  const [unfit, value] = fits ? ['', heard] : [heard, ''];
  return consultReason.value === unfit
    ? { ...data, consultReason: { ...consultReason, value, valid: undefined } }
    : data;
}

/**
 * For when the form begins or ceases to ask for whom. A new patient's number is asked for with the patient if it does,
 * and else above: it goes along, and all else that was typed stays.
 */
export function withNobodyChosen(data: BookingItems, asksForWhom: boolean): BookingItems {
  const { patientProfile } = data;
  const { [NEW_PATIENT]: typed, ...others } = patientProfile.formDataByID;
  const mobilenumber = (!asksForWhom && typed?.mobilenumber) || data.mobilenumber;
  const formDataByID = typed ? { ...others, [NEW_PATIENT]: { ...typed, mobilenumber } } : others;
  return { ...data, mobilenumber, patientProfile: withNoneInUse({ ...patientProfile, formDataByID }) };
}
