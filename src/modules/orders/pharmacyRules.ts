import { instantNow } from '@/core/clock';
import type { Time } from '@/core/dates/instants';
import { toPhilMoment } from '@/core/dates/philippineTime';
import { getMillisOfDay, timesOf } from '@/modules/directory/schedules/openHours';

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

/** A time as the directory has it: of the first day of 1970. */
const clockTime = (time: string) => `1970-01-01T${time.padStart(5, '0')}Z`;

/** Whether what is ordered at a time, now for instance, is delivered the same day. Only weekends have a cut-off. */
export function isWithinSDDCutoff(hours: ServiceHours[] = [], time: Time = instantNow()): boolean {
  const moment = toPhilMoment(time);
  const weekday = moment.day();
  if (weekday !== 0 && weekday !== 6) return hours.length > 0;
  const timeOfDay = getMillisOfDay(moment);
  return hours.some(({ dow, starttime, endtime }) => {
    const { start, end } = timesOf({ starttime: clockTime(starttime), endtime: clockTime(endtime) });
    return dow === weekday && start <= timeOfDay && timeOfDay <= end;
  });
}
