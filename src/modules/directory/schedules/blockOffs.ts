import type { Dayjs } from 'dayjs';

import { getCurrentTime } from '@/core/clock';
import { calendarDateFormat } from '@/core/dates/patterns';
import { toPhilMoment } from '@/core/dates/philippineTime';
import { adjustDateDayToBookingDay, ymdToISO } from '@/core/dates/weekdays';
import type { Clinic, DoctorDetails } from '@/modules/queueTokens/types';

import type { AggregatedBlockoffSchedule, ClinicBlockoffRecord } from '../types';
import { BlockedSchedulesBookingTypes, ClinicClosingReference } from './constants';
import { getOpeningHours, isBookable } from './openingHours';

const daysOfMonth = Array.from({ length: 31 }, (_, index) => index + 1);

/** The search for the first day that can be booked ends after this number of days. */
const maxClosedDays = 366;

/** Converts a bit mask to dates. Each bit stands for one day of the month, and the lowest bit for the first day. */
function getBlockedDatesOfMonth(bitMask: number | null, year: number, month: number): string[] {
  if (!bitMask) return [];
  const blockedDays = daysOfMonth.filter((day) => (bitMask >>> (day - 1)) & 1);
  return blockedDays.map((day) => ymdToISO(year, month, day));
}

const getBlockedDates = (bitMasksByYear: ClinicBlockoffRecord['f2f']): string[] =>
  Object.entries(bitMasksByYear).flatMap(([year, monthlyBitMasks]) =>
    monthlyBitMasks.flatMap((bitMask, monthIndex) => getBlockedDatesOfMonth(bitMask, Number(year), monthIndex + 1)),
  );

/** Returns the dates on which each clinic can't be booked, by type of consultation. */
export function getAggregatedBlockoffSchedule(blockOffs: ClinicBlockoffRecord[] = []): AggregatedBlockoffSchedule {
  const getDatesByClinic = (consultationType: keyof AggregatedBlockoffSchedule) => {
    const datesByClinic: Record<string, string[]> = {};
    for (const blockOff of blockOffs) {
      const { clinicid } = blockOff;
      const blockedDates = getBlockedDates(blockOff[consultationType] ?? {});
      datesByClinic[clinicid] ??= [];
      datesByClinic[clinicid].push(...blockedDates);
    }
    return datesByClinic;
  };
  return {
    f2f: getDatesByClinic(BlockedSchedulesBookingTypes.f2f),
    virtual: getDatesByClinic(BlockedSchedulesBookingTypes.virtual),
  };
}

/**
 * Returns all dates from today until the day before the clinic's first bookable day. Patients have to book at least
 * `noticeMinutes` before the clinic opens or, if `deadlineEvent` is "ends", before the clinic closes.
 */
export function getClinicBlockedDatesByAllowance(
  clinic: Pick<Clinic, 'schedule'>,
  noticeMinutes: number,
  deadlineEvent: string | undefined,
  currentTime: string,
): string[] {
  const openingHours = getOpeningHours(clinic);
  if (!openingHours.length) return [];
  const philippineTime = toPhilMoment(currentTime);
  const isDeadlineBeforeClosing = deadlineEvent === ClinicClosingReference.ends;

  const canBeBooked = (day: Dayjs): boolean => {
    const weekday = adjustDateDayToBookingDay(day.day());
    const hoursOfDay = openingHours.filter((hours) => hours.weekday === weekday);
    if (!hoursOfDay.length) return false;
    const opensAt = Math.min(...hoursOfDay.map(({ start }) => start));
    const closesAt = Math.max(...hoursOfDay.map(({ end }) => end));
    const eventTime = isDeadlineBeforeClosing ? closesAt : opensAt;
    const bookingDeadline = day.valueOf() + eventTime - noticeMinutes * 60_000;
    return philippineTime.valueOf() <= bookingDeadline;
  };

  const closedDates: string[] = [];
  let day = philippineTime.startOf('day');
  while (closedDates.length < maxClosedDays && !canBeBooked(day)) {
    closedDates.push(day.format(calendarDateFormat));
    day = day.add(1, 'day');
  }
  return closedDates;
}

/** A doctor's clinics, and the deadline for booking them. */
export type DoctorSchedule = Partial<
  Pick<DoctorDetails, 'clinics' | 'LatestBookingTimeNoSlotMinutes' | 'LatestBookingTimeNoSlotReference'>
>;

/** Returns the dates on which a doctor's clinics can't be booked: blocked dates, and dates for which it is too late. */
export function getClosedDays(
  doctor: DoctorSchedule = {},
  blockOffs?: ClinicBlockoffRecord[],
  currentTime = getCurrentTime().toISOString(),
): AggregatedBlockoffSchedule {
  const closedDates = getAggregatedBlockoffSchedule(blockOffs);
  const { LatestBookingTimeNoSlotMinutes: noticeMinutes, LatestBookingTimeNoSlotReference: deadlineEvent } = doctor;
  if (!noticeMinutes || !deadlineEvent) return closedDates;

  const bookableClinics = doctor.clinics?.filter(isBookable) ?? [];
  for (const clinic of bookableClinics) {
    const datesPastDeadline = getClinicBlockedDatesByAllowance(clinic, noticeMinutes, deadlineEvent, currentTime);
    for (const datesByClinic of Object.values(closedDates)) {
      const clinicDates = datesByClinic[clinic.clinicid];
      // Ignore the booking deadline of a clinic that isn't in `blockOffs`.
      if (clinicDates) clinicDates.push(...datesPastDeadline);
    }
  }
  return closedDates;
}
