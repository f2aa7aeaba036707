import type { Dayjs, OpUnitType } from 'dayjs';

import { getCurrentTime } from '@/core/clock';
import { type Time, toInstant } from '@/core/dates/instants';
import { fromPhilMoment, toPhilMoment } from '@/core/dates/philippineTime';

import {
  type AddressRule,
  type City,
  DIDazedizuQuery,
  DIDazedizuSaxendaQuery,
  NoSupportedPharmacy__PharmacyObject,
} from './constants';
import { defaultPharmacies } from './partners/constants';
import type { PartnerRecord, ServiceHours } from './partners/schemas';

const matchesRule = (city: City, rule: City) =>
  Object.entries(rule).every(([field, value]) => city[field as keyof City] === value);

/** Some saved addresses only have the city's name, which is not enough to rule out a delivery. */
const hasOnlyName = ({ name, province, region }: City) => !!name && !province && !region;

const createDeliveryCheck = (rules: AddressRule[]) => (city?: City | null) => {
  if (!city) return false;
  return rules.some(({ __excluded = [], ...rule }) => {
    const isIncluded = hasOnlyName(city) || matchesRule(city, rule);
    const isExcluded = __excluded.some((excludedCity) => matchesRule(city, excludedCity));
    return isIncluded && !isExcluded;
  });
};

/** Whether Tessaline's own pharmacy delivers to a city. */
export const isDIDazedizu = createDeliveryCheck(DIDazedizuQuery);

/** Like `isDIDazedizu`, for orders of the weight-management programme. */
export const isDIDazedizuSaxenda = createDeliveryCheck(DIDazedizuSaxendaQuery);

/**
 * Returns the own pharmacy if it delivers to the city, otherwise a placeholder. For an order with a programme's coupons,
 * it delivers everywhere, except for the weight-management programme, which has its own delivery area.
 */
export function getFinalPharmacyObjectByForm(
  partners: PartnerRecord[] | undefined,
  city?: City | null,
  hasDefaultRedeemables = false,
  hasSaxenda = false,
): PartnerRecord {
  const isDeliveredWithCoupons = !hasSaxenda || isDIDazedizuSaxenda(city);
  const isDelivered = hasDefaultRedeemables ? isDeliveredWithCoupons : isDIDazedizu(city);
  const ownPharmacy = partners?.find(({ partnercode }) => partnercode === defaultPharmacies.VX_PHARMACY);
  return (isDelivered && ownPharmacy) || NoSupportedPharmacy__PharmacyObject;
}

export const getFinalPharmacyObject = (partners: PartnerRecord[] | undefined, city?: City | null): PartnerRecord =>
  getFinalPharmacyObjectByForm(partners, city);

type HourOrMinute = string | number;

function parseHourOrMinute(value: HourOrMinute | undefined, defaultValue: number) {
  const parsedValue = typeof value === 'number' ? value : Number.parseInt(value ?? '', 10);
  return Number.isNaN(parsedValue) ? defaultValue : parsedValue;
}

/** Returns the start and end time on the Philippine day of `day`. */
function cutOffTime(
  day: Time = getCurrentTime(),
  startHour?: HourOrMinute,
  endHour?: HourOrMinute,
  startMinute?: HourOrMinute,
  endMinute?: HourOrMinute,
): { first: Dayjs; second: Dayjs } {
  const midnight = fromPhilMoment(toPhilMoment(day).startOf('day'));
  const addTime = (hour: number, minute: number) => midnight.add(hour * 60 + minute, 'minute');
  return {
    first: addTime(parseHourOrMinute(startHour, 0), parseHourOrMinute(startMinute, 0)),
    second: addTime(parseHourOrMinute(endHour, 11), parseHourOrMinute(endMinute, 0)),
  };
}

/** Whether `now` is within the hours on `day`, including the start and end time. */
function isWithinByHourItem(
  { starttime = '', endtime = '' }: Partial<ServiceHours>,
  day?: Time,
  now: Time = getCurrentTime(),
  unit?: OpUnitType,
) {
  const [startHour, startMinute] = starttime.split(':');
  const [endHour, endMinute] = endtime.split(':');
  const cutOffValues = cutOffTime(day, startHour, endHour, startMinute, endMinute);
  const instant = toInstant(now);
  const isWithin = !instant.isBefore(cutOffValues.first, unit) && !instant.isAfter(cutOffValues.second, unit);
  return { cutOffValues, isWithin };
}

/** Whether an order placed at `time` is delivered on the same day. Only weekends have a cut-off time. */
export function isWithinSDDCutoff(serviceHours: ServiceHours[] = [], time: Time = getCurrentTime()): boolean {
  const weekday = toPhilMoment(time).day();
  const isWeekend = weekday === 0 || weekday === 6;
  if (!isWeekend) return serviceHours.length > 0;
  return serviceHours.some((hours) => hours.dow === weekday && isWithinByHourItem(hours, time, time).isWithin);
}
