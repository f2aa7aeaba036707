import { getCurrentTime } from '@/core/clock';
import { type Time, toInstant } from '@/core/dates/instants';
import { convertPhilippineTimeToUTC, toPhilMoment } from '@/core/dates/philippineTime';

import {
  type AddressRule,
  type City,
  DIDazedizuQuery,
  DIDazedizuSaxendaQuery,
  NoSupportedPharmacy__PharmacyObject,
} from './constants';
import { defaultPharmacies } from './partners/constants';
import type { PartnerRecord, ServiceHours } from './partners/schemas';

/** For example, the rule `{ province: 'Cavite' }` includes all cities in Cavite. */
const matchesRule = (city: City, rule: City) =>
  Object.entries(rule).every(([field, value]) => city[field as keyof City] === value);

const hasOnlyName = ({ name, province, region }: City) => !!name && !province && !region;

function isInDeliveryArea(city: City | null | undefined, deliveryArea: AddressRule[]): boolean {
  if (!city) return false;
  return deliveryArea.some(({ __excluded: excludedCities = [], ...rule }) => {
    // Some saved cities have no province and region to compare with the rule. Include these cities.
    const isCityIncluded = hasOnlyName(city) || matchesRule(city, rule);
    const isCityExcluded = excludedCities.some((excludedCity) => matchesRule(city, excludedCity));
    return isCityIncluded && !isCityExcluded;
  });
}

/** Whether Tessaline's own pharmacy delivers to a city. */
export const isDIDazedizu = (city?: City | null) => isInDeliveryArea(city, DIDazedizuQuery);

/** Whether Tessaline's own pharmacy delivers orders of the weight-management programme to a city. */
export const isDIDazedizuSaxenda = (city?: City | null) => isInDeliveryArea(city, DIDazedizuSaxendaQuery);

type ProgrammeCoupons = { hasCoupons: boolean; hasWeightManagementCoupon: boolean };

function canOwnPharmacyDeliver(
  city: City | null | undefined,
  { hasCoupons, hasWeightManagementCoupon }: ProgrammeCoupons,
): boolean {
  if (!hasCoupons) return isDIDazedizu(city);
  if (hasWeightManagementCoupon) return isDIDazedizuSaxenda(city);
  // With a coupon of any other programme, the pharmacy delivers everywhere.
  return true;
}

/**
 * Returns Tessaline's own pharmacy if it delivers the order to the city. Otherwise, returns a placeholder that means
 * "no pharmacy".
 */
export function getFinalPharmacyObjectByForm(
  partners: PartnerRecord[] | undefined,
  city?: City | null,
  hasDefaultRedeemables = false,
  hasSaxenda = false,
): PartnerRecord {
  const programmeCoupons = { hasCoupons: hasDefaultRedeemables, hasWeightManagementCoupon: hasSaxenda };
  const canDeliver = canOwnPharmacyDeliver(city, programmeCoupons);
  const ownPharmacy = partners?.find(({ partnercode }) => partnercode === defaultPharmacies.VX_PHARMACY);
  return canDeliver && ownPharmacy ? ownPharmacy : NoSupportedPharmacy__PharmacyObject;
}

export const getFinalPharmacyObject = (partners: PartnerRecord[] | undefined, city?: City | null): PartnerRecord =>
  getFinalPharmacyObjectByForm(partners, city);

// Used if the start or the end of the hours for same-day delivery is missing or invalid.
const defaultStartHour = 0;
const defaultCutOffHour = 11;

/** Converts a time such as "08:30". */
function getMinutesSinceMidnight(time = '', { defaultHour }: { defaultHour: number }): number {
  const [hourText = '', minuteText = ''] = time.split(':');
  const hour = Number.parseInt(hourText, 10);
  const minute = Number.parseInt(minuteText, 10) || 0;
  return (Number.isNaN(hour) ? defaultHour : hour) * 60 + minute;
}

/** Whether the time is between `starttime` and `endtime`, or equal to one of them. Both are in Philippine time. */
function isWithinServiceHours(time: Time, { starttime, endtime }: Partial<ServiceHours>): boolean {
  const midnight = convertPhilippineTimeToUTC(toPhilMoment(time).startOf('day'));
  const start = midnight.add(getMinutesSinceMidnight(starttime, { defaultHour: defaultStartHour }), 'minute');
  const end = midnight.add(getMinutesSinceMidnight(endtime, { defaultHour: defaultCutOffHour }), 'minute');
  const instant = toInstant(time);
  return !instant.isBefore(start) && !instant.isAfter(end);
}

/** Whether an order that the patient places at `time` is delivered on the same day. */
export function isWithinSDDCutoff(serviceHours: ServiceHours[] = [], time: Time = getCurrentTime()): boolean {
  const weekday = toPhilMoment(time).day();
  const isWeekend = weekday === 0 || weekday === 6;
  // The hours only apply to weekends. On weekdays, any entry means that the pharmacy delivers on the same day.
  if (!isWeekend) return serviceHours.length > 0;
  return serviceHours.some((hours) => hours.dow === weekday && isWithinServiceHours(time, hours));
}
