import { toInstant } from '@/core/dates/instants';
import { adjustBookingDayToDateDay } from '@/core/dates/weekdays';
import { getAvailableClinicsByHMO } from '@/modules/directory/schedules/healthCards';
import type { Clinic } from '@/modules/queueTokens/types';

import { findClinic } from '../formData';
import type { BookingItems, DoctorAvailability } from '../types';

/** A clinic with the days on which it can be booked. */
export type ListedClinic = Clinic & {
  /** False if the clinic doesn't accept the selected health card. */
  isAvailable: boolean;
  /** The keys are weekdays, 0 for Sunday. */
  allowedDaysObj: Record<number, boolean>;
  /** The keys are dates, such as "2024-03-01". */
  blockedDates: Record<string, boolean>;
};

/** Identifies a clinic list. There is one list for each combination of consultation type and health card. */
export const getListingID = ({ consultType, healthCard }: BookingItems) =>
  `${consultType.value ?? ''}___${healthCard.value}`;

const createLookup = (keys: (string | number)[] = []) => Object.fromEntries(keys.map((key) => [key, true]));

type ListingOptions = { isOnlineConsultation: boolean; healthCard: string; isProvider: boolean };

/** Lists the clinics for a consultation type. Clinics that don't accept the health card come last. */
export function listClinics(
  { isOnlineConsultation, healthCard, isProvider }: ListingOptions,
  availability: DoctorAvailability,
): ListedClinic[] {
  const scheduleType = isOnlineConsultation ? 'virtual' : 'onsite';
  const { clinics, schedules: weekdaysOfAllClinics } = availability.doctorSchedules[scheduleType];
  const acceptingClinics = getAvailableClinicsByHMO(healthCard, isOnlineConsultation, clinics, availability.hmoObject);
  const sortedClinics = [...acceptingClinics].sort((a, b) => (a.sortorder ?? 0) - (b.sortorder ?? 0));
  const otherClinics = clinics.filter(({ clinicid }) => !findClinic(acceptingClinics, clinicid));

  const selectedCard = availability.hmoByType[scheduleType].find(({ partnercode }) => partnercode === healthCard);
  const onlineWeekdays = selectedCard?.availableDays__virtual ?? weekdaysOfAllClinics;
  const blockedDays = availability.v2BlockedDays[isOnlineConsultation ? 'virtual' : 'f2f'];
  // A doctor's online consultations don't depend on the clinic, so all clinics get the same weekdays. A provider is an
  // organisation, whose clinics have their own weekdays.
  const canUseAnyClinic = isOnlineConsultation && !isProvider;
  const getWeekdays = ({ __hmoDays, schedule }: (typeof acceptingClinics)[number]) =>
    canUseAnyClinic ? onlineWeekdays : (__hmoDays ?? schedule.map(({ dayofweek }) => dayofweek));

  return [
    ...sortedClinics.map((clinic) => ({
      ...clinic,
      isAvailable: true,
      allowedDaysObj: createLookup(getWeekdays(clinic).map(adjustBookingDayToDateDay)),
      blockedDates: createLookup(blockedDays[clinic.clinicid]),
    })),
    ...otherClinics.map((clinic) => ({ ...clinic, isAvailable: false, allowedDaysObj: {}, blockedDates: {} })),
  ];
}

/** Whether the clinic can be booked on this date. */
export const isSchedCompatible = (date: string, { allowedDaysObj, blockedDates }: ListedClinic) =>
  Boolean(allowedDaysObj[toInstant(date).day()]) && !blockedDates[date];
