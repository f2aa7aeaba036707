import { Platform } from 'react-native';

import { philippineToday } from '@/core/clock';
import { isSeniorCitizen } from '@/core/dates/age';
import { readDate, toInstant } from '@/core/dates/instants';
import { calendarDateFormat } from '@/core/dates/patterns';
import { fromPhilMoment } from '@/core/dates/philippineTime';
import { PatientTypes, PaymentModes } from '@/modules/appointments/constants';
import type { ODCampaign, ODSession } from '@/modules/onDemand/sessions';
import type { PartnerRecord } from '@/modules/orders/partners/replies';

import { getFormMobileNumber, isOnline, preferredTimeKey, ruleTypeOf, subFormOf } from './answers';
import { LOASectionFieldsKeys } from './constants';
import type { BookingItems } from './types';

/** How the patient came to book. */
export type Origin = {
  invitetoken?: string;
  referrer?: string;
  /** The health assistant's conversation, where that led here. */
  session?: { intakesummary?: string; sessionID?: string };
};

const americanDate = 'MM/DD/YYYY';

/** Consulting now has no day of its own. */
const dayOf = ({ clinicVisit }: BookingItems) =>
  clinicVisit.value?.selectedDate ? toInstant(clinicVisit.value.selectedDate) : philippineToday();

/** For a patient whom the doctor knows. */
export function generateBookingPayload__Token(data: BookingItems, { invitetoken, referrer, session }: Origin = {}) {
  const patient = subFormOf(data.patientProfile);
  const discountID: string = patient.scpwdid?.value?.[0]?.uploadid || data.scpwdid2.value?.[0]?.uploadid || '';
  const isSenior = isSeniorCitizen(patient.birthdate?.value);
  const hmo = data.healthCard.value;
  const clinicid = data.clinicVisit.value?.selectedClinic ?? '';
  const day = dayOf(data);
  const time = data.clinicVisit.extraInfo?.[preferredTimeKey(day.format(calendarDateFormat), clinicid)]?.value;
  return {
    referrer: referrer || (session ? 'VXAPPSEARCHBOT' : 'VEZOD'),
    ...(invitetoken !== undefined && { bookinginvite: invitetoken }),
    intakesummary: session?.intakesummary ?? '',
    intakesessionid: session?.sessionID ?? '',
    paymentmode: hmo ? PaymentModes.HMO : PaymentModes.direct,
    clinicid,
    chiefcomplaint: String(data.consultReason.value ?? ''),
    virtualconsult: isOnline(data),
    seniorid: isSenior ? discountID : '',
    pwdid: isSenior ? '' : discountID,
    date: fromPhilMoment(day).format(),
    ...(hmo ? { hmo, ...generateLOAPayload(data) } : {}),
    ...(invitetoken && time ? { preferredtime: readDate(time.toUpperCase(), 'hh:mm A').format('HH:mm') } : {}),
  };
}

/** For a patient who is new to the doctor. */
export function generateBookingPayload__Account(
  data: BookingItems,
  usertag: string,
  configuration: { hasProfiles: boolean },
  origin?: Origin,
) {
  const { date, ...booking } = generateBookingPayload__Token(data, origin);
  const { firstname, middlename, lastname, sex, email, address, birthdate } = subFormOf(data.patientProfile);
  return {
    ...booking,
    appointmentdate: dayOf(data).format(americanDate),
    usertag,
    matchtype: PatientTypes.NEW,
    firstname: firstname?.value as string,
    middlename: (middlename?.value || '') as string,
    lastname: lastname?.value as string,
    gender: sex?.value as number,
    email: (email?.value ?? undefined) as string | undefined,
    address: address?.value as string,
    birthdate: toInstant(birthdate?.value).format(americanDate),
    mobilenumber: getFormMobileNumber(configuration, data),
  };
}

type NewPatientBody = ReturnType<typeof generateBookingPayload__Account>;
export type BookingPayload = ReturnType<typeof generateBookingPayload__Token> | NewPatientBody;

/** The same for a doctor who can be consulted right now. */
export const generateReservationPayload = (booking: NewPatientBody, session: ODSession, campaign: ODCampaign) => ({
  ...booking,
  address: booking.address || 'On-Demand',
  birthdate: readDate(booking.birthdate, americanDate).format(calendarDateFormat),
  reasonforvisit: booking.chiefcomplaint,
  virtualconsult: true,
  clinicid: session.clinicid,
  doctorid: session.doctorid,
  reservationtoken: session.jwetoken,
  campaignid: campaign.campaignid,
  serviceid: campaign.services?.[0]?.serviceid,
});

export function generateLOAPayload({ loaDetails }: BookingItems) {
  const { memberid, loacode, loafileid, companyname } = subFormOf(loaDetails);
  return {
    memberid: String(memberid?.value ?? ''),
    loacode: String(loacode?.value ?? ''),
    loafileid: String(loafileid?.value?.[0]?.fileid ?? ''),
    companyname: String(companyname?.value ?? ''),
  };
}

export const generateLOAVerificationPayload = (data: BookingItems, { usertag }: { usertag?: string }) => ({
  usertag,
  deviceId: Platform.OS === 'ios' ? 'ios' : 'android',
  hmo: data.healthCard.value ?? '',
  ...generateLOAPayload(data),
  clinicid: data.clinicVisit.value?.selectedClinic,
  appointmentdate: dayOf(data).format(americanDate),
  virtual: isOnline(data),
});

export const doesHMOHaveAnyRequiredLOAFields = (insurer: PartnerRecord | undefined, data: BookingItems) =>
  LOASectionFieldsKeys.some((field) => insurer?.bookingrules?.[ruleTypeOf(data)]?.[field]?.required);
