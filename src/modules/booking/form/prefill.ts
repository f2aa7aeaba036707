import { parseDate } from '@/core/dates/instants';
import { calendarDateFormat } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';
import { ConsultationTypes } from '@/modules/appointments/constants';
import type { AppointmentRecord, Invite } from '@/modules/appointments/types';
import { getAvailableClinicsByHMO } from '@/modules/directory/schedules/healthCards';
import type { ConsultType } from '@/modules/doctors/booking';
import { getTokenFromPatientKey } from '@/modules/queueTokens/people/patientKey';

import { MAX_REASON_LENGTH, NEW_PATIENT } from '../constants';
import { getPreferredTimeIDForDate } from '../formData';
import { createPatientData } from '../patient/patientData';
import type { BookingItems, PatientDetails, SharedData } from '../types';
import type { BookingContext } from './bookingContext';
import { createEmptyItems } from './items';

/** The properties that the app fills in for each form item. They replace the item's default properties. */
type PrefilledFields = { [ID in keyof BookingItems]?: Partial<BookingItems[ID]> };
type FetchedData = Partial<Pick<SharedData, 'doctor' | 'bookingDetails' | 'hmoObject'>>;

const { virtualconsult, clinicvisit } = ConsultationTypes;

/** Never shown or sent, because an existing booking request keeps its own reason for the consultation. */
const placeholderReason = 'loaUpdate';

const FilterConsultType: Record<string, ConsultType> = {
  physical: clinicvisit,
  virtual: virtualconsult,
  online: virtualconsult,
};

/**
 * Creates the form's items and fills in what the app already knows. Returns `undefined` for an invitation if this
 * account can't book for the invited patient.
 */
export function createPrefilledItems(context: BookingContext, fetchedData: FetchedData): BookingItems | undefined {
  const prefilledFields = getPrefilledFields(context, fetchedData);
  if (!prefilledFields) return undefined;
  const itemEntries = Object.entries(createEmptyItems()).map(([id, emptyItem]) => [
    id,
    { ...emptyItem, ...prefilledFields[id as keyof BookingItems] },
  ]);
  return Object.fromEntries(itemEntries);
}

function getPrefilledFields(context: BookingContext, fetchedData: FetchedData): PrefilledFields | undefined {
  const { inviteData, params } = context;
  if (inviteData) return getFieldsFromInvite(inviteData, context, fetchedData);
  if (params.consultationDetails) return getFieldsFromRequest(params.consultationDetails, context, fetchedData);
  return getFieldsForNewBooking(context, fetchedData);
}

function getFieldsFromInvite(
  invite: Invite,
  context: BookingContext,
  fetchedData: FetchedData,
): PrefilledFields | undefined {
  const { account, patients, isInviteForNewPatient } = context;
  const patientKey = isInviteForNewPatient ? NEW_PATIENT : findInvitedPatientKey(invite, context);
  if (!patientKey) return undefined;

  const mobilenumber = invite.mobilenumber || account.mobilenumber;
  const patientDetails = isInviteForNewPatient ? { ...invite, mobilenumber } : patients[patientKey];
  const selectedDate = toPhil(invite.appointmentdate, calendarDateFormat);
  const preferredTime = parseDate(invite.preferredtime?.slice(0, 5) ?? '', 'HH:mm');
  const preferredTimes = {
    [getPreferredTimeIDForDate(selectedDate, invite.clinicid)]: { index: null, value: preferredTime.format('hh:mm A') },
  };
  return {
    consultType: { value: invite.virtualconsult ? virtualconsult : clinicvisit },
    clinicVisit: {
      value: { selectedClinic: invite.clinicid, selectedDate },
      extraInfo: preferredTime.isValid() ? preferredTimes : {},
    },
    consultReason: { value: invite.reasonforvisit || 'Follow-up' },
    patientProfile: createPatientProfile(patientKey, patientDetails, fetchedData),
    mobilenumber: { value: mobilenumber },
  };
}

function findInvitedPatientKey(invite: Invite, { patientKeys, mergedIntoToken }: BookingContext) {
  const invitedToken = mergedIntoToken ?? invite.patienttoken;
  return patientKeys.find((patientKey) => getTokenFromPatientKey(patientKey) === invitedToken);
}

/** Fills in everything except the letter of authorisation (LOA), which the patient adds to the existing request. */
function getFieldsFromRequest(
  request: AppointmentRecord,
  { requestPatientID, patients }: BookingContext,
  fetchedData: FetchedData,
): PrefilledFields {
  const { firstname, middlename, lastname, clinicid, clinicname } = request;
  const patientDetails = requestPatientID ? patients[requestPatientID] : { firstname, middlename, lastname };
  const clinicWithSameName = fetchedData.doctor?.clinics?.find(({ name }) => name === clinicname);
  return {
    healthCard: { value: request.hmo },
    consultType: { value: request.virtualconsult ? virtualconsult : clinicvisit },
    clinicVisit: {
      value: {
        selectedDate: toPhil(request.date ?? request.appointmentdate, calendarDateFormat),
        selectedClinic: clinicid ?? clinicWithSameName?.clinicid,
      },
    },
    patientProfile: createPatientProfile(requestPatientID || NEW_PATIENT, patientDetails, fetchedData),
    consultReason: { value: placeholderReason },
  };
}

function getFieldsForNewBooking(
  context: BookingContext,
  { bookingDetails: previousBooking, hmoObject }: FetchedData,
): PrefilledFields {
  const { params, filters, account, assistantSession } = context;
  const healthCard = getPrefilledHealthCard(context, hmoObject);
  const consultationReason = previousBooking ? previousBooking.reasonforvisit : assistantSession?.complaint;
  return {
    consultReason: { value: (consultationReason ?? '').slice(0, MAX_REASON_LENGTH) },
    healthCard: healthCard ? { value: healthCard, willSelectHMO: true } : {},
    mobilenumber: { value: previousBooking?.mobilenumber || account.mobilenumber },
    ...(params.fromSearch && getFieldsFromSearch(params, filters)),
  };
}

/**
 * Returns the health card from the search filters or the last booking. Leaves out a card that the selected clinic
 * doesn't accept, because this card would make the form switch to another clinic.
 */
function getPrefilledHealthCard(
  { params: { clinicItem, consultType }, filters, lastHealthCard }: BookingContext,
  hmoObject: FetchedData['hmoObject'],
) {
  const healthCard = filters.hmos?.[0]?.partnerCode || lastHealthCard;
  if (!clinicItem) return healthCard;
  const isOnline = consultType === virtualconsult;
  const acceptingClinics = getAvailableClinicsByHMO(healthCard, isOnline, [clinicItem], hmoObject);
  return acceptingClinics.length > 0 ? healthCard : undefined;
}

function getFieldsFromSearch(
  { consultType, clinicItem }: BookingContext['params'],
  filters: BookingContext['filters'],
): PrefilledFields {
  if (consultType && clinicItem?.clinicid != null) {
    const clinicVisitValue = { selectedClinic: clinicItem.clinicid, selectedDate: '' };
    return { consultType: { value: consultType }, clinicVisit: { value: clinicVisitValue } };
  }
  const consultTypeFilters = filters.consultationtype ?? [];
  const onlyFilter = consultTypeFilters.length === 1 ? consultTypeFilters[0] : undefined;
  const typeFromFilter = FilterConsultType[onlyFilter ?? ''];
  const typeFromHospital = filters.hospitals?.length ? clinicvisit : undefined;
  return { consultType: { value: typeFromFilter ?? typeFromHospital } };
}

const createPatientProfile = (key: string, details: PatientDetails | undefined, { doctor }: FetchedData) => ({
  value: key,
  formDataByID: {
    [key]: createPatientData(details, { isNew: key === NEW_PATIENT, ageRestriction: doctor?.BookingMinMaxAge }),
  },
  validatedForms: { [key]: true },
});
