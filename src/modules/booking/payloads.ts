import { Platform } from 'react-native';

import { getPhilippineToday } from '@/core/clock';
import { calculateAge, isSeniorCitizen } from '@/core/dates/age';
import { parseDate, toInstant } from '@/core/dates/instants';
import { calendarDateFormat } from '@/core/dates/patterns';
import { fromPhilMoment } from '@/core/dates/philippineTime';
import { normalizeText } from '@/core/text';
import { PatientTypes, PaymentModes } from '@/modules/appointments/constants';
import type { NoFields } from '@/modules/forms/types';
import type { Session } from '@/modules/healthAssistant/types';
import type { ODCampaign, ODSession } from '@/modules/onDemand/sessions';
import type { PartnerRecord } from '@/modules/orders/partners/schemas';

import { getFormMobileNumber, isOnline, preferredTimeOf, ruleTypeOf, subFormOf } from './answers';
import { LOASectionFieldsKeys } from './constants';
import type { BookingItems, PatientItems } from './types';

/** How the patient came to book. */
export type Origin = {
  invitetoken?: string;
  referrer?: string;
  /** The health assistant's conversation, where that led here. */
  session?: Pick<Session, 'intakesummary' | 'sessionID' | 'firstName' | 'age'>;
};

const americanDate = 'MM/DD/YYYY';

/** Consulting now has no day of its own. */
const dayOf = ({ clinicVisit }: BookingItems) =>
  clinicVisit.value?.selectedDate ? toInstant(clinicVisit.value.selectedDate) : getPhilippineToday();

/** Somebody else may be booked after a conversation, whose doctor must not take its story for theirs. */
const isAbout = ({ firstname, birthdate }: PatientItems, { firstName = '', age }: NonNullable<Origin['session']>) =>
  normalizeText(firstname?.value ?? '') === normalizeText(firstName) && calculateAge(birthdate?.value) === age;

/** For a patient whom the doctor knows. */
export function generateBookingPayload__Token(data: BookingItems, { invitetoken, referrer, session }: Origin = {}) {
  const { patientProfile, mobilenumber, consultType, clinicVisit, consultReason, healthCard, ...others } = data;
  const { loaDetails, scpwdid2, ...steps } = others;
  const { isOnDemand, otp, request_Loa, consultationDetails, tnc, _note__FieldsRequired, ...unsent } = steps;
  unsent satisfies NoFields;
  const patient = subFormOf(patientProfile);
  const discountID: string = patient.scpwdid?.value?.[0]?.uploadid || scpwdid2.value?.[0]?.uploadid || '';
  const isSenior = isSeniorCitizen(patient.birthdate?.value);
  const story = session && isAbout(patient, session) ? session : undefined;
  const hmo = healthCard.value;
  const clinicid = clinicVisit.value?.selectedClinic ?? '';
  const preferredtime = invitetoken && preferredTimeOf(data);
  return {
    referrer: referrer || (session ? 'VXAPPSEARCHBOT' : 'VEZOD'),
    ...(invitetoken !== undefined && { bookinginvite: invitetoken }),
    intakesummary: story?.intakesummary ?? '',
    intakesessionid: story?.sessionID ?? '',
    paymentmode: hmo ? PaymentModes.HMO : PaymentModes.direct,
    clinicid,
    chiefcomplaint: String(consultReason.value ?? ''),
    virtualconsult: isOnline(data),
    seniorid: isSenior ? discountID : '',
    pwdid: isSenior ? '' : discountID,
    date: fromPhilMoment(dayOf(data)).format(),
    ...(hmo ? { hmo, ...generateLOAPayload(data) } : {}),
    ...(preferredtime && { preferredtime }),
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
  const patient = subFormOf(data.patientProfile);
  const { firstname, middlename, lastname, sex, email, address, birthdate, mobilenumber, scpwdid, ...unsent } = patient;
  unsent satisfies NoFields;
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
  birthdate: parseDate(booking.birthdate, americanDate).format(calendarDateFormat),
  reasonforvisit: booking.chiefcomplaint,
  virtualconsult: true,
  clinicid: session.clinicid,
  doctorid: session.doctorid,
  reservationtoken: session.jwetoken,
  campaignid: campaign.campaignid,
  serviceid: campaign.services?.[0]?.serviceid,
});

export function generateLOAPayload({ loaDetails }: BookingItems) {
  const { memberid, loacode, loafileid, companyname, ...unsent } = subFormOf(loaDetails);
  unsent satisfies NoFields;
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
