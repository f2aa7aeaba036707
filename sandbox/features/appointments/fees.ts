import type { Clinic, PatientType } from '../../samples/clinic.ts';
import type { BookingRequest } from './bookingRequest.ts';
import { type Invite, inviteFeeTypes } from './invites.ts';

type FeeOptions = { clinic: Clinic; bookingRequest: BookingRequest; hasRecord: boolean; invite?: Invite };

/** Returns the fee that the patient pays in the app, or undefined if the patient pays at the clinic or with a health card. */
export function getFees({ clinic, bookingRequest, hasRecord, invite }: FeeOptions) {
  const { letter, virtual } = bookingRequest;
  if (letter) return undefined;
  if (invite && invite.invitefeetype !== inviteFeeTypes.clinic) return invite.displayfees;
  const isPaidInApp = virtual ? clinic.OnlinePaywallEnabled : clinic.PhysicalPaywallEnabled;
  if (!isPaidInApp) return undefined;

  const consultationType = virtual ? 'Online' : 'Physical';
  const patientType = getPatientType(bookingRequest, hasRecord);
  return {
    fee: clinic[`${consultationType}${patientType}BookingFee`],
    servicecharge: clinic[`ServiceCharge${consultationType}${patientType}Booking`],
  };
}

function getPatientType({ seniorid, pwdid }: BookingRequest, hasRecord: boolean): PatientType {
  if (seniorid) return 'Senior';
  if (pwdid) return 'Pwd';
  return hasRecord ? 'OldPx' : 'NewPx';
}
