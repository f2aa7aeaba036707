import type { Clinic } from '@/modules/queueTokens/types';

import { TimePeriods } from '../filters';
import type { SearchParams } from '../types';
import { ConsultationTypes } from './constants';
import { getOpeningHours, isBookable, type OpeningHours } from './openingHours';

const millisecondsPerHour = 3_600_000;
const noonHour = 12;
const eveningHour = 18;

/**
 * Whether the opening hours overlap with the period: "morning", "noon" (from 12 to 6 PM) or "evening". Only compares
 * full hours, so a clinic that closes at 6:30 PM isn't open in the evening.
 */
function isOpenInPeriod({ start, end }: OpeningHours, period: string): boolean {
  // If no hours are set, `start` and `end` are infinite.
  const hasSetHours = Number.isFinite(end);
  if (!hasSetHours) return false;
  const startHour = Math.floor(start / millisecondsPerHour);
  const endHour = Math.floor(end / millisecondsPerHour);
  switch (period) {
    case TimePeriods.morning:
      return startHour < noonHour;
    case TimePeriods.noon:
      return startHour < eveningHour && endHour > noonHour;
    case TimePeriods.evening:
      return endHour > eveningHour;
    default:
      return false;
  }
}

/** Returns the bookable clinics that match any of the search filters. Without filters, returns all bookable clinics. */
export function getRelevantClinics(clinics: Clinic[] = [], params: SearchParams = {}): Clinic[] {
  const { hospitals = [], locations: cities = [], hmos = [], dayofweek } = params;
  const { time: periods = [], consultationtype: consultationTypes = [] } = params;
  const bookableClinics = clinics.filter(isBookable);
  const hasListFilter = [hospitals, cities, hmos, periods, consultationTypes].some((values) => values.length > 0);
  const hasFilter = hasListFilter || dayofweek != null;
  if (!hasFilter) return bookableClinics;

  const isInSearchedHospital = (clinic: Clinic) => hospitals.includes(clinic.hospital ?? '');
  const servesSearchedCity = ({ ServiceAllArea: servesAllCities, servicelocations: servedCities }: Clinic) => {
    if (!cities.length) return false;
    return servesAllCities || cities.some((city) => servedCities?.includes(city));
  };
  const acceptsSearchedHMO = ({ hmos: acceptedHmos }: Clinic) => hmos.some((hmo) => acceptedHmos?.includes(hmo));
  const offersSearchedType = (clinic: Clinic) =>
    consultationTypes.some((type) => (type === ConsultationTypes.online ? clinic.virtual : clinic.onsite));
  const isOpenOnSearchedWeekday = (clinic: Clinic) =>
    getOpeningHours(clinic).some(({ weekday }) => weekday === dayofweek);
  const isOpenInSearchedPeriod = (clinic: Clinic) =>
    getOpeningHours(clinic).some((hours) => periods.some((period) => isOpenInPeriod(hours, period)));

  // One matching filter is enough. A filter without values matches no clinic.
  return bookableClinics.filter(
    (clinic) =>
      isInSearchedHospital(clinic) ||
      servesSearchedCity(clinic) ||
      acceptsSearchedHMO(clinic) ||
      offersSearchedType(clinic) ||
      isOpenOnSearchedWeekday(clinic) ||
      isOpenInSearchedPeriod(clinic),
  );
}
