import { HAS_ACTIVE_BOOKING } from '@/modules/onDemand/constants';
import { reserveOnDemandSession } from '@/modules/onDemand/service';

import { generateBookingPayload__Account, generateReservationPayload } from '../payloads';
import type { BookingItems, SharedData } from '../types';
import type { BookingContext } from './bookingContext';
import { getBookingSource } from './bookingRequest';

const rejectionMessages: Record<string, string> = {
  [HAS_ACTIVE_BOOKING]: 'You currently have an active booking request.',
  '-2': 'Doctor is no longer available.',
};

/** Creates the request body for an on-demand consultation, or an error message if something is missing. */
export function createOnDemandReservation(formData: BookingItems, sharedData: SharedData, context: BookingContext) {
  const { usertag: doctorTag, onDemandSession, formConfiguration } = sharedData;
  // In the back end, the doctor's fees in one specialty are called a campaign.
  const specialtyFees = onDemandSession?.campaigns.find(
    ({ campaignid, services }) => campaignid === context.params.campaignID && services?.length,
  );
  if (!doctorTag || !onDemandSession || !specialtyFees) {
    // The error code tells the support team what is missing: "10" the doctor's tag, "01" the session or its fees.
    const tagDigit = doctorTag ? 0 : 1;
    const feesDigit = specialtyFees ? 0 : 1;
    const errorCode = `${tagDigit}${feesDigit}`;
    return { errorMessage: `Failed to submit: ${errorCode}` };
  }
  // Before choosing "Consult Now", the patient may have selected a clinic and a date for a later consultation. Don't
  // send this clinic and date.
  const formDataForToday = { ...formData, clinicVisit: { ...formData.clinicVisit, value: null } };
  // An on-demand consultation never belongs to an invitation.
  const bookingSource = { ...getBookingSource(sharedData, context), invitetoken: '' };
  const bookingPayload = generateBookingPayload__Account(formDataForToday, doctorTag, formConfiguration, bookingSource);
  return { body: generateReservationPayload(bookingPayload, onDemandSession, specialtyFees) };
}

type ReservationResult = {
  /** The ID of the new booking. With an error message: the ID of the active booking that prevents a new booking. */
  sessionID?: string;
  errorMessage?: string;
};

/** Reserves an on-demand consultation. After a failure, returns an error message. */
export async function sendReservation(body: Record<string, unknown>): Promise<ReservationResult> {
  const response = await reserveOnDemandSession(body).catch(() => undefined);
  if (!response) return { errorMessage: 'Unknown error occurred. (EB)' };
  const { result, id } = response;
  const isReserved = result && result > 0;
  if (isReserved) return { sessionID: id };
  const errorMessage = rejectionMessages[`${result}`] ?? `Unknown error occurred. (EB: ${result})`;
  if (result === HAS_ACTIVE_BOOKING) {
    const activeSessionID = id;
    return { sessionID: activeSessionID, errorMessage };
  }
  return { errorMessage };
}
