import type { Clinic } from '@/modules/queueTokens/types';

import { TimePeriods } from '../filters';
import type { SearchParams } from '../types';
import { ConsultationTypes } from './constants';
import { getOpeningHours, isBookable, type OpeningHours } from './openHours';

const millisecondsPerHour = 3_600_000;
const noon = 12;
const startOfEvening = 18;

/** Whether the opening hours overlap with the morning, noon or evening. */
function isOpenInPeriod({ start, end }: OpeningHours, period: string): boolean {
  const startHour = Math.floor(start / millisecondsPerHour);
  const endHour = Math.floor(end / millisecondsPerHour);
  const hasSetHours = Number.isFinite(endHour);
  if (!hasSetHours) return false;
  if (period === TimePeriods.morning) return startHour < noon;
  if (period === TimePeriods.noon) return startHour < startOfEvening && endHour > noon;
  return period === TimePeriods.evening && endHour > startOfEvening;
}

/** Returns the bookable clinics that match at least one search filter. Without filters, returns all bookable clinics. */
export function getRelevantClinics(clinics: Clinic[] = [], params: SearchParams = {}): Clinic[] {
  const { hospitals = [], locations = [], hmos = [], time = [], consultationtype = [], dayofweek } = params;
  const bookableClinics = clinics.filter(isBookable);
  const hasListFilter = [hospitals, locations, hmos, time, consultationtype].some((values) => values.length > 0);
  const hasFilter = hasListFilter || dayofweek != null;
  if (!hasFilter) return bookableClinics;

  const isOpenAtSearchedTime = (hours: OpeningHours) =>
    hours.weekday === dayofweek || time.some((period) => isOpenInPeriod(hours, period));

  return bookableClinics.filter(
    (clinic) =>
      hospitals.includes(clinic.hospital ?? '') ||
      locations.some((city) => clinic.ServiceAllArea || clinic.servicelocations?.includes(city)) ||
      hmos.some((hmo) => clinic.hmos?.includes(hmo)) ||
      consultationtype.some((type) => (type === ConsultationTypes.online ? clinic.virtual : clinic.onsite)) ||
      getOpeningHours(clinic).some(isOpenAtSearchedTime),
  );
}
