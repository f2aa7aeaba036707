import type { Dayjs, OpUnitType } from 'dayjs';

import { instantNow } from '@/core/clock';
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
import type { PartnerRecord, ServiceHours } from './partners/replies';

const fits = (city: City, wanted: City) =>
  Object.entries(wanted).every(([field, value]) => city[field as keyof City] === value);

/** Some saved addresses have only the city's name, which is no verdict. */
const isUnplaced = ({ name, province, region }: City) => !!name && !province && !region;

const isServedBy = (rules: AddressRule[]) => (city?: City | null) =>
  !!city &&
  rules.some(
    ({ __excluded = [], ...rule }) =>
      (isUnplaced(city) || fits(city, rule)) && !__excluded.some((place) => fits(city, place)),
  );

/** Whether the own pharmacy delivers to a city. */
export const isDIDazedizu = isServedBy(DIDazedizuQuery);

/** The same for orders of the weight-management programme. */
export const isDIDazedizuSaxenda = isServedBy(DIDazedizuSaxendaQuery);

/** The pharmacy of an order form: the own one, or a placeholder. With a programme's coupons other places are served. */
export function getFinalPharmacyObjectByForm(
  partners: PartnerRecord[] | undefined,
  city?: City | null,
  hasDefaultRedeemables = false,
  hasSaxenda = false,
): PartnerRecord {
  const isServed = hasDefaultRedeemables ? !hasSaxenda || isDIDazedizuSaxenda(city) : isDIDazedizu(city);
  const own = partners?.find(({ partnercode }) => partnercode === defaultPharmacies.VX_PHARMACY);
  return (isServed && own) || NoSupportedPharmacy__PharmacyObject;
}

export const getFinalPharmacyObject = (partners: PartnerRecord[] | undefined, city?: City | null): PartnerRecord =>
  getFinalPharmacyObjectByForm(partners, city);

type ClockPart = string | number;

const readPart = (part: ClockPart | undefined, otherwise: number) => {
  const value = typeof part === 'number' ? part : Number.parseInt(part ?? '', 10);
  return Number.isNaN(value) ? otherwise : value;
};

/** The two instants at which the Philippine day of `day`, or today, reaches these hours. */
function cutOffTime(
  day: Time = instantNow(),
  startHour?: ClockPart,
  endHour?: ClockPart,
  startMinute?: ClockPart,
  endMinute?: ClockPart,
): { first: Dayjs; second: Dayjs } {
  const midnight = fromPhilMoment(toPhilMoment(day).startOf('day'));
  const at = (hour: number, minute: number) => midnight.add(hour * 60 + minute, 'minute');
  return {
    first: at(readPart(startHour, 0), readPart(startMinute, 0)),
    second: at(readPart(endHour, 11), readPart(endMinute, 0)),
  };
}

/** Whether `now` lies within these hours of a day, both ends included. */
function isWithinByHourItem(
  { starttime = '', endtime = '' }: Partial<ServiceHours>,
  day?: Time,
  now: Time = instantNow(),
  unit?: OpUnitType,
) {
  const [startHour, startMinute] = starttime.split(':');
  const [endHour, endMinute] = endtime.split(':');
  const cutOffValues = cutOffTime(day, startHour, endHour, startMinute, endMinute);
  const moment = toInstant(now);
  const isWithin = !moment.isBefore(cutOffValues.first, unit) && !moment.isAfter(cutOffValues.second, unit);
  return { cutOffValues, isWithin };
}

/** Whether what is ordered at a time, now for instance, is delivered the same day. Only weekends have a cut-off. */
export function isWithinSDDCutoff(hours: ServiceHours[] = [], time: Time = instantNow()): boolean {
  const weekday = toPhilMoment(time).day();
  if (weekday !== 0 && weekday !== 6) return hours.length > 0;
  return hours.some((row) => row.dow === weekday && isWithinByHourItem(row, time, time).isWithin);
}
