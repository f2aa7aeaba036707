import { getTokenFromPatientKey } from '@/modules/queueTokens/people/patientKey';

import { PageIDs } from '../constants';
import { isNewPatient } from '../formData';
import { type BookingSource, generateBookingPayload__Account, generateBookingPayload__Token } from '../payloads';
import type { BookingHost, BookingItems, SharedData } from '../types';
import type { BookingContext } from './bookingContext';

/** Returns the form data without a health card or letter of authorisation (LOA) that no longer applies. */
export function getSubmittedData({ data, steps, sharedData }: BookingHost['state']): BookingItems {
  const { isHMOBooking } = sharedData.formConfiguration;
  // Despite its ID, the page `healthCard` asks for the LOA.
  const hasLOAPage = steps.some(({ id }) => id === PageIDs.healthCard);
  return {
    ...data,
    healthCard: isHMOBooking ? data.healthCard : { ...data.healthCard, value: '' },
    loaDetails: hasLOAPage ? data.loaDetails : { ...data.loaDetails, value: null },
  };
}

/** Returns the token of the patient's record at the doctor. A new patient has no record. */
export const getPatientToken = (formData: BookingItems) =>
  isNewPatient(formData) ? undefined : getTokenFromPatientKey(formData.patientProfile.value ?? '');

export const getBookingSource = (
  { inviteData }: SharedData,
  { params, assistantSession }: BookingContext,
): BookingSource => ({
  invitetoken: inviteData?.invitetoken,
  referrer: params._referrer,
  assistantSession,
});

const failureReasons = { missingDoctor: 'bailUsertag', unverifiedRecord: 'bailToken' };

/**
 * Creates the body of the booking request. If a required value is missing, returns a `failureReason` for the crash
 * report instead.
 */
export function createBookingRequest(formData: BookingItems, sharedData: SharedData, context: BookingContext) {
  const bookingSource = getBookingSource(sharedData, context);
  const token = getPatientToken(formData);
  const hasNoRecord = token === undefined;
  if (hasNoRecord) {
    const { usertag: doctorTag, formConfiguration } = sharedData;
    if (!doctorTag) return { failureReason: failureReasons.missingDoctor };
    const body = generateBookingPayload__Account(formData, doctorTag, formConfiguration, bookingSource);
    return { body, patientRecord: undefined };
  }
  const patientRecord = context.account.validTokenObjectsByToken[token];
  if (!patientRecord?.accesstoken || !patientRecord.verified) return { failureReason: failureReasons.unverifiedRecord };
  return { body: generateBookingPayload__Token(formData, bookingSource), patientRecord };
}
