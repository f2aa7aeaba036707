import { calendarDateFormat } from '@/core/dates/patterns';
import { toPhilMoment } from '@/core/dates/philippineTime';
import type { Clinic } from '@/modules/queueTokens/types';
import { compareByStart, getMillisOfDay } from '@/modules/selectors/schedules/hours';

import { convertFiltersToParams } from '../search/searchParams';
import type {
  AggregatedBlockoffSchedule,
  BookingFilters,
  ClinicBlockoffRecord,
  EarliestClinicSchedule,
  SearchParams,
} from '../types';
import { getClosedDays, type Practice } from './blockOffs';
import { ClinicClosingReference } from './constants';
import { openHours } from './openHours';
import { getRelevantClinics } from './relevantClinics';
import { adjustDateDayToBookingDay, getDayGap } from './weekdays';

/** The nearest day wins, then the earlier start, then the first in the list. */
const earliestOf = (candidates: EarliestClinicSchedule[]): EarliestClinicSchedule | undefined =>
  candidates.sort((a, b) => a.day.localeCompare(b.day) || compareByStart(a.schedule, b.schedule))[0];

export function findEarliestClinicSchedule(
  clinic: Clinic,
  blockedDates: string[] | undefined,
  reference: string | undefined,
  nowText: string,
): EarliestClinicSchedule | undefined {
  const now = toPhilMoment(nowText);
  const today = adjustDateDayToBookingDay(now.day());
  const timeNow = getMillisOfDay(now);
  const blocked = new Set(blockedDates);
  const freeDays = new Map<number, string>();

  const firstFreeFrom = (gap: number): string => {
    const known = freeDays.get(gap);
    if (known) return known;
    let date = now.add(gap, 'day');
    while (blocked.has(date.format(calendarDateFormat))) date = date.add(7, 'day');
    const day = date.format(calendarDateFormat);
    freeDays.set(gap, day);
    return day;
  };

  return earliestOf(
    openHours(clinic).map(({ entry, weekday, start, end }) => {
      const gap = getDayGap(today, weekday);
      const isOver = gap === 0 && timeNow > (reference === ClinicClosingReference.ends ? end : start);
      return { schedule: entry, clinic, day: firstFreeFrom(isOver ? 7 : gap) };
    }),
  );
}

const findEarliestAvailableSchedule = (
  clinics: Clinic[] | undefined,
  blocked: AggregatedBlockoffSchedule,
  reference: string | undefined,
  nowText: string,
  params?: SearchParams,
): EarliestClinicSchedule | undefined =>
  earliestOf(
    getRelevantClinics(clinics, params).flatMap((clinic) => {
      const dates = (clinic.virtual ? blocked.virtual : blocked.f2f)[clinic.clinicid];
      return findEarliestClinicSchedule(clinic, dates, reference, nowText) ?? [];
    }),
  );

/** The earliest hours on a day that is neither blocked nor too near. */
export function processEAS(
  doctor: Practice,
  blockOffs: ClinicBlockoffRecord[] | undefined,
  nowText: string,
  filters?: BookingFilters,
): EarliestClinicSchedule | undefined {
  return findEarliestAvailableSchedule(
    doctor.clinics,
    getClosedDays(doctor, blockOffs, nowText),
    doctor.LatestBookingTimeNoSlotReference,
    nowText,
    convertFiltersToParams(filters),
  );
}
