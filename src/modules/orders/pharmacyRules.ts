import { philippineNow } from '@/core/clock';
import type { Time } from '@/core/dates/instants';
import { toPhilMoment } from '@/core/dates/philippineTime';

import type { PartnerRecord, ServiceHours } from './partners/replies';

type City = { name?: string; region?: string; province?: string };

const ownPharmacy = 'didazedizu';
const fulfilled = 6;

export const NoSupportedPharmacy__PharmacyObject: PartnerRecord = { partnercode: '__NoSupportedPharmacy' };

/** Where the own pharmacy delivers. */
const servedRegions = ['National Capital Region (NCR)'];
const servedProvinces = ['Rizal', 'Laguna', 'Cavite', 'Bulacan', 'Cebu'];
const unservedCities = [{ province: 'Cebu', name: 'City Of Toledo' }];

export const isDIDazedizu = ({ name, region = '', province = '' }: City): boolean =>
  servedRegions.includes(region) ||
  (servedProvinces.includes(province) &&
    !unservedCities.some((city) => city.province === province && city.name === name));

export const isDIDazedizuCity = isDIDazedizu;

/** The pharmacy that delivers to a city: the own one, or a placeholder. */
export const getFinalPharmacyObject = (partners: PartnerRecord[], city: City): PartnerRecord =>
  (isDIDazedizu(city) && partners.find(({ partnercode }) => partnercode === ownPharmacy)) ||
  NoSupportedPharmacy__PharmacyObject;

/** Whether what is ordered at a time, now for instance, is delivered the same day. */
export function isWithinSDDCutoff(hours: ServiceHours[] = [], time?: Time): boolean {
  const now = time === undefined ? philippineNow() : toPhilMoment(time);
  const isWeekend = [0, 6].includes(now.day());
  if (!isWeekend) return hours.length > 0;
  const clock = now.format('HH:mm:ss.SSS');
  return hours.some(
    ({ dow, starttime, endtime }) => dow === now.day() && starttime <= clock && clock <= `${endtime}:00.000`,
  );
}

/** Whether an order is still on its way; failed and cancelled ones have negative numbers. */
export const checkStatusOngoing = (status = 0): boolean => status > 0 && status !== fulfilled;
