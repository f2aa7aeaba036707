import { parseDate, toInstant } from '@/core/dates/instants';
import { adjustDateDayToBookingDay } from '@/core/dates/weekdays';
import { ConsultationTypes } from '@/modules/appointments/constants';
import type { Clinic } from '@/modules/queueTokens/types';

import { NEW_PATIENT } from './constants';
import type { FormConfiguration } from './form/configuration';
import { getPreferredTimeID } from './modifiers/preferredTime';
import type { BookingItems, ClinicID, SharedData, SubFormsItem } from './types';

export const isOnline = ({ consultType }: BookingItems) => consultType.value === ConsultationTypes.virtualconsult;

export const getScheduleType = (formData: BookingItems) => (isOnline(formData) ? 'virtual' : 'onsite');

export const isNewPatient = ({ patientProfile }: BookingItems) => patientProfile.value === NEW_PATIENT;

export const getOpenSubFormItems = <Items extends object>({
  value: openKey,
  formDataByID,
}: SubFormsItem<Items>): Partial<Items> => formDataByID[openKey ?? ''] ?? {};

export const getSelectedPatientItems = ({ patientProfile }: BookingItems) => getOpenSubFormItems(patientProfile);

export const getInsurer = (
  { healthCard }: BookingItems,
  { hmoPartnersObject }: Pick<SharedData, 'hmoPartnersObject'>,
) => hmoPartnersObject[healthCard.value ?? ''];

/** Clinic IDs are compared as strings, because the back end sends them as numbers or strings. */
export const findClinic = <AnyClinic extends Clinic>(clinics: AnyClinic[] | undefined, id?: ClinicID | null) =>
  clinics?.find(({ clinicid }) => id != null && String(clinicid) === String(id));

export const getSelectedClinic = ({ clinicVisit }: BookingItems, { doctor }: SharedData) =>
  findClinic(doctor?.clinics, clinicVisit.value?.selectedClinic);

export function getPreferredTimeIDForDate(date: string, clinicID?: ClinicID | null) {
  const weekday = adjustDateDayToBookingDay(toInstant(date).day());
  return getPreferredTimeID(weekday, clinicID ?? '');
}

/** Returns the time that an invited patient prefers on the selected date, such as "14:30". */
export function getPreferredTime({ clinicVisit }: BookingItems): string | undefined {
  const { selectedDate, selectedClinic } = clinicVisit.value ?? {};
  if (!selectedDate) return undefined;
  const preferredTime = clinicVisit.extraInfo?.[getPreferredTimeIDForDate(selectedDate, selectedClinic)]?.value;
  return preferredTime ? parseDate(preferredTime.toUpperCase(), 'hh:mm A').format('HH:mm') : undefined;
}

export function getFormMobileNumber({ hasProfiles }: Pick<FormConfiguration, 'hasProfiles'>, formData: BookingItems) {
  const isInSubForm = hasProfiles && isNewPatient(formData);
  const { mobilenumber } = isInSubForm ? getSelectedPatientItems(formData) : formData;
  return String(mobilenumber?.value ?? '');
}
