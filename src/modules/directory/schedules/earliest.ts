import { calendarDateFormat } from '@/core/dates/patterns';
import { toPhilMoment } from '@/core/dates/philippineTime';
import { adjustDateDayToBookingDay, getDayGap } from '@/core/dates/weekdays';
import type { Clinic } from '@/modules/queueTokens/types';
import { compareByStart, getMillisOfDay } from '@/modules/selectors/schedules/hours';

import { convertFiltersToParams } from '../search/searchParams';
import type { BookingFilters, ClinicBlockoffRecord, EarliestClinicSchedule } from '../types';
import { type DoctorSchedule, getClosedDays } from './blockOffs';
import { ClinicClosingReference } from './constants';
import { getOpeningHours } from './openingHours';
import { getRelevantClinics } from './relevantClinics';

const compareSchedules = (a: EarliestClinicSchedule, b: EarliestClinicSchedule): number =>
  a.day.localeCompare(b.day) || compareByStart(a.schedule, b.schedule);

/**
 * Returns the clinic's next opening hours that a patient can book. Skips blocked days. Today's opening hours can be
 * booked until the clinic opens or, if `deadlineEvent` is "ends", until the clinic closes.
 */
export function findEarliestClinicSchedule(
  clinic: Clinic,
  blockedDates: string[] | undefined,
  deadlineEvent: string | undefined,
  currentTime: string,
): EarliestClinicSchedule | undefined {
  const philippineTime = toPhilMoment(currentTime);
  const currentWeekday = adjustDateDayToBookingDay(philippineTime.day());
  const currentTimeOfDay = getMillisOfDay(philippineTime);
  const blockedDateSet = new Set(blockedDates);
  const canBookUntilClosing = deadlineEvent === ClinicClosingReference.ends;
  const cachedDates = new Map<number, string>();

  /** Returns the date after `daysFromToday` days. If it is blocked, tries the same weekday of the following weeks. */
  const getFirstFreeDate = (daysFromToday: number): string => {
    const cachedDate = cachedDates.get(daysFromToday);
    if (cachedDate) return cachedDate;
    let day = philippineTime.add(daysFromToday, 'day');
    while (blockedDateSet.has(day.format(calendarDateFormat))) day = day.add(7, 'day');
    const freeDate = day.format(calendarDateFormat);
    cachedDates.set(daysFromToday, freeDate);
    return freeDate;
  };

  const nextSchedules = getOpeningHours(clinic).map(({ entry, weekday, start, end }) => {
    const daysUntilWeekday = getDayGap(currentWeekday, weekday);
    const latestBookingTime = canBookUntilClosing ? end : start;
    const isTooLateToday = daysUntilWeekday === 0 && currentTimeOfDay > latestBookingTime;
    const daysFromToday = isTooLateToday ? 7 : daysUntilWeekday;
    return { schedule: entry, clinic, day: getFirstFreeDate(daysFromToday) };
  });
  return nextSchedules.sort(compareSchedules)[0];
}

/**
 * Returns the next opening hours that a patient can book with this doctor. Only checks the clinics that match the
 * search filters.
 */
export function processEAS(
  doctor: DoctorSchedule,
  blockOffs: ClinicBlockoffRecord[] | undefined,
  currentTime: string,
  filters?: BookingFilters,
): EarliestClinicSchedule | undefined {
  const closedDates = getClosedDays(doctor, blockOffs, currentTime);
  const relevantClinics = getRelevantClinics(doctor.clinics, convertFiltersToParams(filters));
  const clinicSchedules = relevantClinics.flatMap((clinic) => {
    const closedDatesByClinic = clinic.virtual ? closedDates.virtual : closedDates.f2f;
    const clinicClosedDates = closedDatesByClinic[clinic.clinicid];
    const deadlineEvent = doctor.LatestBookingTimeNoSlotReference;
    return findEarliestClinicSchedule(clinic, clinicClosedDates, deadlineEvent, currentTime) ?? [];
  });
  return clinicSchedules.sort(compareSchedules)[0];
}
