import { Platform } from 'react-native';

import { getPhilippineToday } from '@/core/clock';
import { calculateAge, isSeniorCitizen } from '@/core/dates/age';
import { parseDate, toInstant } from '@/core/dates/instants';
import { calendarDateFormat } from '@/core/dates/patterns';
import { convertPhilippineTimeToUTC } from '@/core/dates/philippineTime';
import { normalizeText } from '@/core/text';
import { PatientTypes, PaymentModes } from '@/modules/appointments/constants';
import type { NoFields } from '@/modules/forms/types';
import type { Session } from '@/modules/healthAssistant/types';
import type { OnDemandConsultation, OnDemandSession } from '@/modules/onDemand/sessions';
import type { PartnerRecord } from '@/modules/orders/partners/schemas';

import { LOASectionFieldsKeys } from './constants';
import {
  getFormMobileNumber,
  getOpenSubFormItems,
  getPreferredTime,
  getScheduleType,
  getSelectedPatientItems,
  isOnline,
} from './formData';
import type { BookingItems, PatientItems } from './types';

/** How the patient came to the booking form. */
export type BookingSource = {
  invitetoken?: string;
  referrer?: string;
  /** The conversation with the health assistant, if the patient came from there. */
  assistantSession?: Pick<Session, 'intakesummary' | 'sessionID' | 'firstName' | 'age'>;
};

/** The format of dates in a new patient's booking. The booking of an existing patient contains a UTC time instead. */
const americanDateFormat = 'MM/DD/YYYY';

/** On-demand consultations have no selected date. They take place today. */
function getBookingDate({ clinicVisit }: BookingItems) {
  const selectedDate = clinicVisit.value?.selectedDate;
  return selectedDate ? toInstant(selectedDate) : getPhilippineToday();
}

/**
 * Whether the conversation with the health assistant was about this patient. After the conversation, the user can also
 * book for another person.
 */
function isSessionAboutPatient(
  { firstname, birthdate }: PatientItems,
  { firstName = '', age }: NonNullable<BookingSource['assistantSession']>,
) {
  const hasSameName = normalizeText(firstname?.value ?? '') === normalizeText(firstName);
  return hasSameName && calculateAge(birthdate?.value) === age;
}

/** Creates the request body for a patient who already has a record at the doctor. */
export function generateBookingPayload__Token(formData: BookingItems, bookingSource: BookingSource = {}) {
  const { isOnDemand, otp, request_Loa, consultationDetails, tnc, _note__FieldsRequired, ...sentItems } = formData;
  const { patientProfile, mobilenumber, consultType, clinicVisit, consultReason, ...otherSentItems } = sentItems;
  const { healthCard, loaDetails, scpwdid2, ...remainingItems } = otherSentItems;
  // The compiler reports an error here if this function doesn't handle a new form item.
  remainingItems satisfies NoFields;

  const { invitetoken, referrer, assistantSession } = bookingSource;
  const patient = getSelectedPatientItems(formData);
  const relevantSession =
    assistantSession && isSessionAboutPatient(patient, assistantSession) ? assistantSession : undefined;
  const discountID: string = patient.scpwdid?.value?.[0]?.uploadid || scpwdid2.value?.[0]?.uploadid || '';
  const isSenior = isSeniorCitizen(patient.birthdate?.value);
  const hmo = healthCard.value;
  const defaultReferrer = assistantSession ? 'VXAPPSEARCHBOT' : 'VEZOD';
  const preferredtime = invitetoken && getPreferredTime(formData);
  return {
    referrer: referrer || defaultReferrer,
    ...(invitetoken !== undefined && { bookinginvite: invitetoken }),
    intakesummary: relevantSession?.intakesummary ?? '',
    intakesessionid: relevantSession?.sessionID ?? '',
    paymentmode: hmo ? PaymentModes.HMO : PaymentModes.direct,
    clinicid: clinicVisit.value?.selectedClinic ?? '',
    chiefcomplaint: String(consultReason.value ?? ''),
    virtualconsult: isOnline(formData),
    seniorid: isSenior ? discountID : '',
    pwdid: isSenior ? '' : discountID,
    date: convertPhilippineTimeToUTC(getBookingDate(formData)).format(),
    ...(hmo ? { hmo, ...generateLOAPayload(formData) } : {}),
    ...(preferredtime && { preferredtime }),
  };
}

/** Creates the request body for a patient who has no record at the doctor yet. */
export function generateBookingPayload__Account(
  formData: BookingItems,
  doctorTag: string,
  configuration: { hasProfiles: boolean },
  bookingSource?: BookingSource,
) {
  const { date, ...commonFields } = generateBookingPayload__Token(formData, bookingSource);
  const patient = getSelectedPatientItems(formData);
  const { firstname, middlename, lastname, sex, email, address, birthdate, ...otherItems } = patient;
  const { mobilenumber, scpwdid, ...remainingItems } = otherItems;
  // The compiler reports an error here if this function doesn't handle a new form item.
  remainingItems satisfies NoFields;
  return {
    ...commonFields,
    appointmentdate: getBookingDate(formData).format(americanDateFormat),
    usertag: doctorTag,
    matchtype: PatientTypes.NEW,
    firstname: firstname?.value as string,
    middlename: (middlename?.value || '') as string,
    lastname: lastname?.value as string,
    gender: sex?.value as number,
    email: (email?.value ?? undefined) as string | undefined,
    address: address?.value as string,
    birthdate: toInstant(birthdate?.value).format(americanDateFormat),
    mobilenumber: getFormMobileNumber(configuration, formData),
  };
}

type NewPatientPayload = ReturnType<typeof generateBookingPayload__Account>;
export type BookingPayload = ReturnType<typeof generateBookingPayload__Token> | NewPatientPayload;

/** Creates the request body for an on-demand consultation, from the body of a normal booking. */
export const generateReservationPayload = (
  bookingPayload: NewPatientPayload,
  onDemandSession: OnDemandSession,
  campaign: OnDemandConsultation,
) => ({
  ...bookingPayload,
  address: bookingPayload.address || 'On-Demand',
  birthdate: parseDate(bookingPayload.birthdate, americanDateFormat).format(calendarDateFormat),
  reasonforvisit: bookingPayload.chiefcomplaint,
  virtualconsult: true,
  clinicid: onDemandSession.clinicid,
  doctorid: onDemandSession.doctorid,
  reservationtoken: onDemandSession.jwetoken,
  campaignid: campaign.campaignid,
  serviceid: campaign.services?.[0]?.serviceid,
});

/** Returns the request fields of the letter of authorisation (LOA), from the open sub-form in `loaDetails`. */
export function generateLOAPayload({ loaDetails }: BookingItems) {
  const { memberid, loacode, loafileid, companyname, ...remainingItems } = getOpenSubFormItems(loaDetails);
  // The compiler reports an error here if this function doesn't handle a new form item.
  remainingItems satisfies NoFields;
  return {
    memberid: String(memberid?.value ?? ''),
    loacode: String(loacode?.value ?? ''),
    loafileid: String(loafileid?.value?.[0]?.fileid ?? ''),
    companyname: String(companyname?.value ?? ''),
  };
}

export const generateLOAVerificationPayload = (
  formData: BookingItems,
  { usertag: doctorTag }: { usertag?: string },
) => ({
  usertag: doctorTag,
  deviceId: Platform.OS === 'ios' ? 'ios' : 'android',
  hmo: formData.healthCard.value ?? '',
  clinicid: formData.clinicVisit.value?.selectedClinic,
  appointmentdate: getBookingDate(formData).format(americanDateFormat),
  virtual: isOnline(formData),
  ...generateLOAPayload(formData),
});

export function doesHMOHaveAnyRequiredLOAFields(insurer: PartnerRecord | undefined, formData: BookingItems) {
  const rules = insurer?.bookingrules?.[getScheduleType(formData)];
  return LOASectionFieldsKeys.some((field) => rules?.[field]?.required);
}
