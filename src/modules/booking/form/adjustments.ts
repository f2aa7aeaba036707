import { calculateAge } from '@/core/dates/age';

import { MAX_REASON_LENGTH, NEW_PATIENT } from '../constants';
import { getOpenSubForm, isNewPatient } from '../formData';
import { closeSubForm } from '../subForms';
import type { BookingItems } from '../types';
import type { BookingContext } from './bookingContext';

/**
 * Updates the reason for the consultation after another patient was selected. The health assistant's conversation
 * prefills the reason. If the selected patient is an existing patient of another age than in the conversation, this
 * function removes the prefilled reason. For other patients, it fills in the reason again. A reason that the patient
 * has typed always stays.
 */
export function updatePrefilledReason(
  formData: BookingItems,
  { assistantSession }: Pick<BookingContext, 'assistantSession'>,
): BookingItems {
  const complaint = assistantSession?.complaint?.slice(0, MAX_REASON_LENGTH);
  if (!complaint) return formData;
  const { consultReason, patientProfile } = formData;
  const isExistingPatient = patientProfile.value && !isNewPatient(formData);
  const patientAge = calculateAge(getOpenSubForm(patientProfile).birthdate?.value);
  const isComplaintRelevant = !isExistingPatient || patientAge === assistantSession?.age;

  // A relevant complaint fills in an empty reason. An irrelevant complaint is removed if the patient hasn't changed it.
  const replaceableReason = isComplaintRelevant ? '' : complaint;
  const newReason = isComplaintRelevant ? complaint : '';
  if (consultReason.value !== replaceableReason) return formData;
  return { ...formData, consultReason: { ...consultReason, value: newReason, valid: undefined } };
}

/**
 * Clears the selected patient after `hasProfiles` of the form's configuration has changed. All other input stays. If
 * `hasProfiles` is true, the form uses the mobile number in the new patient's sub-form. Otherwise, it uses the number
 * in the form itself. So this function copies the number to the field that the form uses now.
 */
export function clearSelectedPatient(formData: BookingItems, { hasProfiles }: { hasProfiles: boolean }): BookingItems {
  const { patientProfile } = formData;
  const { [NEW_PATIENT]: newPatient, ...otherPatients } = patientProfile.formDataByID;
  const numberFromSubForm = hasProfiles ? undefined : newPatient?.mobilenumber;
  const mobilenumber = numberFromSubForm || formData.mobilenumber;
  const formDataByID = newPatient
    ? { ...otherPatients, [NEW_PATIENT]: { ...newPatient, mobilenumber } }
    : otherPatients;
  return { ...formData, mobilenumber, patientProfile: closeSubForm({ ...patientProfile, formDataByID }) };
}
