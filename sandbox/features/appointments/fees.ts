import type { Clinic, PatientType } from '../../samples/clinic.ts';
import type { BookingRequest } from './bookingRequest.ts';
import { type Invite, inviteFeeTypes } from './invites.ts';

type FeeOptions = { clinic: Clinic; bookingRequest: BookingRequest; hasRecord: boolean; invite?: Invite };

/**
 * Returns the fee that the patient pays in the app. Returns undefined if the patient pays at the clinic or with a
 * health card.
 */
export function getFees({ clinic, bookingRequest, hasRecord, invite }: FeeOptions) {
  const { insurerLetter, virtual: isOnline } = bookingRequest;
  const isPaidByInsurer = Boolean(insurerLetter);
  if (isPaidByInsurer) return undefined;
  const hasInvitationFee = invite && invite.invitefeetype !== inviteFeeTypes.usualFee;
  if (hasInvitationFee) return invite.displayfees;
  const isPaidInApp = isOnline ? clinic.OnlinePaywallEnabled : clinic.PhysicalPaywallEnabled;
  if (!isPaidInApp) return undefined;

  // The clinic has a fee for each combination of these two types, such as `OnlineNewPxBookingFee`.
  const consultationType = isOnline ? 'Online' : 'Physical';
  const patientType = getPatientType(bookingRequest, hasRecord);
  return {
    fee: clinic[`${consultationType}${patientType}BookingFee`],
    servicecharge: clinic[`ServiceCharge${consultationType}${patientType}Booking`],
  };
}

function getPatientType(
  { seniorid: seniorCard, pwdid: disabilityCard }: BookingRequest,
  hasRecord: boolean,
): PatientType {
  if (seniorCard) return 'Senior';
  if (disabilityCard) return 'Pwd';
  return hasRecord ? 'OldPx' : 'NewPx';
}
