import type { Clinic } from '@/modules/queueTokens/types';

import { TimePeriods } from '../filters';
import type { SearchParams } from '../types';
import { ConsultationTypes } from './constants';
import { isBookable, openHours } from './openHours';

const hourOf = (millis: number) => Math.floor(millis / 3_600_000);

function isInPeriod(period: string, start: number, end: number): boolean {
  // Without set hours.
  if (!Number.isFinite(end)) return false;
  if (period === TimePeriods.morning) return start < 12;
  if (period === TimePeriods.noon) return start < 18 && end > 12;
  return period === TimePeriods.evening && end > 18;
}

/** The bookable clinics that meet any one of the search's criteria; all of them where it has none. */
export function getRelevantClinics(clinics: Clinic[] = [], params: SearchParams = {}): Clinic[] {
  const { hospitals = [], locations = [], hmos = [], time = [], consultationtype = [], dayofweek } = params;
  const bookable = clinics.filter(isBookable);
  if (dayofweek == null && ![hospitals, locations, hmos, time, consultationtype].some(({ length }) => length))
    return bookable;

  return bookable.filter(
    (clinic) =>
      hospitals.includes(clinic.hospital ?? '') ||
      locations.some((city) => clinic.ServiceAllArea || clinic.servicelocations?.includes(city)) ||
      hmos.some((card) => clinic.hmos?.includes(card)) ||
      consultationtype.some((type) => (type === ConsultationTypes.online ? clinic.virtual : clinic.onsite)) ||
      openHours(clinic).some(
        ({ weekday, start, end }) =>
          weekday === dayofweek || time.some((period) => isInPeriod(period, hourOf(start), hourOf(end))),
      ),
  );
}
