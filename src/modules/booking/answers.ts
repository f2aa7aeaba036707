import { parseDate, toInstant } from '@/core/dates/instants';
import { ConsultationTypes } from '@/modules/appointments/constants';
import { adjustDateDayToBookingDay } from '@/modules/directory/schedules/weekdays';
import type { Clinic } from '@/modules/queueTokens/types';

import { NEW_PATIENT } from './constants';
import type { FormConfiguration } from './form/configuration';
import { getPreferredTimeID } from './modifiers/preferredTime';
import type { BookingItems, ClinicID, SharedData, SubFormsItem } from './types';

export const isOnline = ({ consultType }: BookingItems) => consultType.value === ConsultationTypes.virtualconsult;

/** Under which name schedules and insurers' rules keep this kind of consultation. */
export const ruleTypeOf = (data: BookingItems) => (isOnline(data) ? 'virtual' : 'onsite');

export const isNewPatient = ({ patientProfile }: BookingItems) => patientProfile.value === NEW_PATIENT;

/** The items of the small form that is in use. */
export const subFormOf = <Items extends object>({ value, formDataByID }: SubFormsItem<Items>): Partial<Items> =>
  formDataByID[value ?? ''] ?? {};

export const insurerOf = ({ healthCard }: BookingItems, { hmoPartnersObject }: Pick<SharedData, 'hmoPartnersObject'>) =>
  hmoPartnersObject[healthCard.value ?? ''];

/** An id may come as a number in one place and as a text in another. */
export const findClinic = <Found extends Clinic>(clinics: Found[] | undefined, id?: ClinicID | null) =>
  clinics?.find(({ clinicid }) => id != null && String(clinicid) === String(id));

export const clinicOf = ({ clinicVisit }: BookingItems, { doctor }: SharedData) =>
  findClinic(doctor?.clinics, clinicVisit.value?.selectedClinic);

export const preferredTimeKey = (day: string, clinic?: ClinicID | null) =>
  getPreferredTimeID(adjustDateDayToBookingDay(toInstant(day).day()), clinic ?? '');

/** The hour that an invited patient has asked for on the chosen day, as "14:30". */
export function preferredTimeOf({ clinicVisit }: BookingItems): string | undefined {
  const { selectedDate, selectedClinic } = clinicVisit.value ?? {};
  const time = selectedDate && clinicVisit.extraInfo?.[preferredTimeKey(selectedDate, selectedClinic)]?.value;
  return time ? parseDate(time.toUpperCase(), 'hh:mm A').format('HH:mm') : undefined;
}

/** The number that the booking is for. */
export const getFormMobileNumber = ({ hasProfiles }: Pick<FormConfiguration, 'hasProfiles'>, data: BookingItems) =>
  String((hasProfiles && isNewPatient(data) ? subFormOf(data.patientProfile) : data).mobilenumber?.value ?? '');
