import { getCurrentTime } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { addAmounts } from '@/core/money';
import { namesCombiner } from '@/core/text';
import { InviteBookingStatus, InviteFeeType, PatientTypes } from '@/modules/appointments/constants';
import type { Invite } from '@/modules/appointments/types';
import type { DoctorDetails } from '@/modules/queueTokens/types';

import type { ConsultationSummaryCardProps } from '../../summary/ConsultationSummaryCard';

export type InvitingDoctor = Pick<Partial<DoctorDetails>, 'clinics' | 'provider'>;

/** The name of one of a clinic's fee fields. */
function createFeeKey(matchtype: string | undefined, isOnline = false, fee: 'bookingFee' | 'serviceCharge') {
  const kind = `${isOnline ? 'Online' : 'Physical'}${matchtype === PatientTypes.NEW ? 'New' : 'Old'}PxBooking` as const;
  return fee === 'bookingFee' ? (`${kind}Fee` as const) : (`ServiceCharge${kind}` as const);
}

export const hasExpired = ({ expirydate }: Invite) => !!expirydate && getCurrentTime().isAfter(toInstant(expirydate));

const { Booked, Expired, Responded } = InviteBookingStatus;
const closed: unknown[] = [Booked, Expired, Responded];

/** An invitation as the summary card takes it; nothing where it no longer holds, or its price can't be told. */
export function offerOf(invite: Invite, doctor?: InvitingDoctor): ConsultationSummaryCardProps | undefined {
  const clinic = doctor?.clinics?.find(({ clinicid }) => String(clinicid) === String(invite.clinicid));
  const price = priceOf(invite, clinic);
  if (!price || closed.includes(invite.status) || hasExpired(invite)) return undefined;

  const { invitetoken, usertag, expirydate, preferredtime, invitefeetype, virtualconsult, fees } = invite;
  const { fee: subtotal, hasPaywall } = price;
  const isPriced = hasPaywall && (!!fees?.[0] || subtotal !== undefined);
  const service_charge = hasPaywall ? price.servicecharge : 0;
  const total_amount = { value: addAmounts(subtotal, service_charge), breakdown: { subtotal, service_charge } };
  return {
    data: {
      ...{ invitetoken, expirydate, preferredtime, invitefeetype, virtualconsult, fees },
      status: 'payment',
      date: invite.appointmentdate,
      feetype: fees?.[0]?.feetype ?? 0,
      clinicname: virtualconsult && doctor && !doctor.provider ? undefined : invite.clinicname,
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
    displayFees: displayFeesOf(invite) ?? isPriced,
    paywallEnabled: hasPaywall,
    checkoutTransaction: isPriced ? { total_amount } : undefined,
  };
}

const displayFeesOf = ({ displayfees }: Invite) =>
  displayfees?.fee || displayfees?.servicecharge ? displayfees : undefined;

function priceOf(invite: Invite, clinic?: NonNullable<InvitingDoctor['clinics']>[number]) {
  const { invitefeetype, matchtype, virtualconsult, fees } = invite;
  const shown = displayFeesOf(invite);
  if (shown || invitefeetype !== InviteFeeType.Clinic) {
    const own = { fee: fees?.[0]?.subtotal, servicecharge: fees?.[0]?.service_charge ?? 0 };
    return { ...(shown ?? own), hasPaywall: invitefeetype === InviteFeeType.Fixed };
  }
  return (
    clinic && {
      fee: clinic[createFeeKey(matchtype, virtualconsult, 'bookingFee')],
      servicecharge: clinic[createFeeKey(matchtype, virtualconsult, 'serviceCharge')] ?? 0,
      hasPaywall: !!(virtualconsult ? clinic.OnlinePaywallEnabled : clinic.PhysicalPaywallEnabled),
    }
  );
}
