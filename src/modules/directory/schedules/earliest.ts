import { calendarDateFormat } from '@/core/dates/patterns';
import { toPhilMoment } from '@/core/dates/philippineTime';
import type { Clinic } from '@/modules/queueTokens/types';

import { convertFiltersToParams } from '../search/searchParams';
import type {
  AggregatedBlockoffSchedule,
  BookingFilters,
  ClinicBlockoffRecord,
  DirectoryDoctor,
  EarliestClinicSchedule,
  SearchParams,
} from '../types';
import { getAggregatedBlockoffSchedule, getClinicBlockedDatesByAllowance } from './blockOffs';
import { ClinicClosingReference } from './constants';
import { getMillisOfDay, isBookable, openHours } from './openHours';
import { getRelevantClinics } from './relevantClinics';
import { adjustDateDayToBookingDay, getDayGap } from './weekdays';

/** The nearest day wins, then the earlier start, then the first in the list. */
const earliestOf = (candidates: EarliestClinicSchedule[]): EarliestClinicSchedule | undefined =>
  candidates.sort(
    (a, b) => a.gap - b.gap || getMillisOfDay(a.schedule.starttime) - getMillisOfDay(b.schedule.starttime),
  )[0];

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
  const freeGaps = new Map<number, number>();

  const firstFreeFrom = (first: number) => {
    let gap = freeGaps.get(first);
    if (gap !== undefined) return gap;
    for (gap = first; blocked.has(now.add(gap, 'day').format(calendarDateFormat)); ) gap += 7;
    freeGaps.set(first, gap);
    return gap;
  };

  return earliestOf(
    openHours(clinic).map(({ entry, weekday, start, end }) => {
      const gap = getDayGap(today, weekday);
      const isOver = gap === 0 && timeNow > (reference === ClinicClosingReference.ends ? end : start);
      return { schedule: entry, clinic, gap: firstFreeFrom(isOver ? 7 : gap) };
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

type Practice = Pick<
  DirectoryDoctor,
  'clinics' | 'LatestBookingTimeNoSlotMinutes' | 'LatestBookingTimeNoSlotReference'
>;

/** A doctor's blocked days, with those for which it is too late, and the earliest hours that are left. */
export function processEAS(
  { clinics, LatestBookingTimeNoSlotMinutes: minutes, LatestBookingTimeNoSlotReference: reference }: Practice,
  blockOffs: ClinicBlockoffRecord[] | undefined,
  nowText: string,
  filters?: BookingFilters,
) {
  const blockedDays = getAggregatedBlockoffSchedule(blockOffs);
  if (minutes && reference)
    for (const clinic of clinics?.filter(isBookable) ?? []) {
      const tooLate = getClinicBlockedDatesByAllowance(clinic, minutes, reference, nowText);
      for (const byClinic of Object.values(blockedDays)) byClinic[clinic.clinicid]?.push(...tooLate);
    }
  const eas = findEarliestAvailableSchedule(clinics, blockedDays, reference, nowText, convertFiltersToParams(filters));
  return { blockedDays, eas };
}
