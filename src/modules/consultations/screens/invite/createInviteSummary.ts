import { getCurrentTime } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { addAmounts } from '@/core/money';
import { namesCombiner } from '@/core/text';
import { InviteBookingStatus, InviteFeeType, PatientTypes } from '@/modules/appointments/constants';
import type { Invite } from '@/modules/appointments/types';
import type { DoctorDetails } from '@/modules/queueTokens/types';

import type { ConsultationSummaryCardProps } from '../../summary/ConsultationSummaryCard';

export type InvitingDoctor = Pick<Partial<DoctorDetails>, 'clinics' | 'provider'>;

/** Returns the name of the field that contains a clinic's fee, such as "OnlineNewPxBookingFee". */
function createFeeKey(invite: Invite, feeType: 'bookingFee' | 'serviceCharge') {
  const { virtualconsult: isOnline, matchtype: patientType } = invite;
  const consultationPart = isOnline ? 'Online' : 'Physical';
  const patientPart = patientType === PatientTypes.NEW ? 'New' : 'Old';
  const bookingType = `${consultationPart}${patientPart}PxBooking` as const;
  return feeType === 'bookingFee' ? (`${bookingType}Fee` as const) : (`ServiceCharge${bookingType}` as const);
}

export const hasExpired = ({ expirydate }: Invite) => !!expirydate && getCurrentTime().isAfter(toInstant(expirydate));

const { Booked, Expired, Responded } = InviteBookingStatus;
const closedStatuses: unknown[] = [Booked, Expired, Responded];

/** Returns `undefined` if the patient can no longer accept the invitation, or if its fee is unknown. */
export function createInviteSummary(invite: Invite, doctor?: InvitingDoctor): ConsultationSummaryCardProps | undefined {
  const feeDetails = getFeeDetails(invite, doctor);
  const isInviteClosed = closedStatuses.includes(invite.status) || hasExpired(invite);
  if (!feeDetails || isInviteClosed) return undefined;

  const { virtualconsult, usertag, fees } = invite;
  const { fee: subtotal, servicecharge, hasPaywall } = feeDetails;
  const service_charge = hasPaywall ? servicecharge : 0;
  const total_amount = { value: addAmounts(subtotal, service_charge), breakdown: { subtotal, service_charge } };
  const hasKnownFee = hasPaywall && (!!fees?.[0] || subtotal !== undefined);
  const isOnlineWithDoctor = virtualconsult && doctor && !doctor.provider;
  return {
    data: {
      invitetoken: invite.invitetoken,
      expirydate: invite.expirydate,
      preferredtime: invite.preferredtime,
      invitefeetype: invite.invitefeetype,
      virtualconsult,
      fees,
      status: 'payment',
      date: invite.appointmentdate,
      feetype: fees?.[0]?.feetype ?? 0,
      clinicname: isOnlineWithDoctor ? undefined : invite.clinicname,
    },
    doctorData: {
      id: usertag,
      usertag,
      displayname: namesCombiner([invite.doctorfirstname, invite.doctormiddlename, invite.doctorlastname]),
      avatar: invite.profile_url || invite.avatar,
    },
    patientData: {
      id: `patient_${invite.patienttoken || usertag}`,
      displayname: namesCombiner([invite.firstname, invite.middlename, invite.lastname]),
    },
    displayFees: getDisplayFees(invite) ?? hasKnownFee,
    paywallEnabled: hasPaywall,
    checkoutTransaction: hasKnownFee ? { total_amount } : undefined,
  };
}

function getDisplayFees({ displayfees }: Invite) {
  const hasAmount = displayfees?.fee || displayfees?.servicecharge;
  return hasAmount ? displayfees : undefined;
}

/** Returns `undefined` if the clinic's regular fee applies, but the clinic isn't found. */
function getFeeDetails(invite: Invite, doctor?: InvitingDoctor) {
  const { invitefeetype: feeType, fees } = invite;
  const hasPaywall = feeType === InviteFeeType.Fixed;
  // The `displayfees` of an invitation replace all other fees.
  const displayFees = getDisplayFees(invite);
  if (displayFees) return { ...displayFees, hasPaywall };
  if (feeType === InviteFeeType.Clinic) return getClinicFeeDetails(invite, doctor);
  const firstFee = fees?.[0];
  return { fee: firstFee?.subtotal, servicecharge: firstFee?.service_charge ?? 0, hasPaywall };
}

/** The clinic's regular fee applies if the invitation has no fee of its own. */
function getClinicFeeDetails(invite: Invite, doctor?: InvitingDoctor) {
  const clinic = doctor?.clinics?.find(({ clinicid }) => String(clinicid) === String(invite.clinicid));
  if (!clinic) return undefined;
  return {
    fee: clinic[createFeeKey(invite, 'bookingFee')],
    servicecharge: clinic[createFeeKey(invite, 'serviceCharge')] ?? 0,
    hasPaywall: !!(invite.virtualconsult ? clinic.OnlinePaywallEnabled : clinic.PhysicalPaywallEnabled),
  };
}
