import { calculateAge } from '@/core/dates/age';

import { MAX_REASON_LENGTH, NEW_PATIENT } from '../constants';
import { getSelectedPatientItems, isNewPatient } from '../formData';
import { closeSubForm } from '../subForms';
import type { BookingItems } from '../types';
import type { BookingContext } from './bookingContext';

/**
 * Prefills the reason for the consultation with the complaint from the health assistant, unless the selected patient's
 * age shows that the complaint is about somebody else.
 */
export function updatePrefilledReason(
  formData: BookingItems,
  { assistantSession }: Pick<BookingContext, 'assistantSession'>,
): BookingItems {
  const complaint = assistantSession?.complaint?.slice(0, MAX_REASON_LENGTH);
  if (!complaint) return formData;
  const { consultReason, patientProfile } = formData;
  const isExistingPatient = patientProfile.value && !isNewPatient(formData);
  const patientAge = calculateAge(getSelectedPatientItems(formData).birthdate?.value);
  const isComplaintRelevant = !isExistingPatient || patientAge === assistantSession?.age;

  const replaceReason = (value: string) => ({
    ...formData,
    consultReason: { ...consultReason, value, valid: undefined },
  });
  const isReasonEmpty = consultReason.value === '';
  const isReasonPrefilled = consultReason.value === complaint;
  if (isComplaintRelevant && isReasonEmpty) return replaceReason(complaint);
  if (!isComplaintRelevant && isReasonPrefilled) return replaceReason('');
  return formData;
}

/** Clears the selected patient after `hasProfiles` has changed, because the form then offers other patients. */
export function clearSelectedPatient(formData: BookingItems, { hasProfiles }: { hasProfiles: boolean }): BookingItems {
  // The field for a new patient's mobile number moves into or out of the sub-form, so copy the number.
  const updatedFormData = hasProfiles ? copyNumberToSubForm(formData) : copyNumberFromSubForm(formData);
  return { ...updatedFormData, patientProfile: closeSubForm(updatedFormData.patientProfile) };
}

function copyNumberToSubForm(formData: BookingItems): BookingItems {
  const { mobilenumber, patientProfile } = formData;
  const newPatient = patientProfile.formDataByID[NEW_PATIENT];
  if (!newPatient) return formData;
  const formDataByID = { ...patientProfile.formDataByID, [NEW_PATIENT]: { ...newPatient, mobilenumber } };
  return { ...formData, patientProfile: { ...patientProfile, formDataByID } };
}

function copyNumberFromSubForm(formData: BookingItems): BookingItems {
  const newPatient = formData.patientProfile.formDataByID[NEW_PATIENT];
  return { ...formData, mobilenumber: newPatient?.mobilenumber ?? formData.mobilenumber };
}
