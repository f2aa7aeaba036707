import { toInstant } from '@/core/dates/instants';
import { getAvailableClinicsByHMO } from '@/modules/directory/schedules/healthCards';
import { adjustBookingDayToDateDay } from '@/modules/directory/schedules/weekdays';
import type { Clinic } from '@/modules/queueTokens/types';

import { findClinic } from '../answers';
import type { BookingItems, Offer } from '../types';

/** A clinic with the days on which it can be booked: weekdays from Sunday, less the blocked dates. */
export type ListedClinic = Clinic & {
  isAvailable: boolean;
  allowedDaysObj: Record<number, boolean>;
  blockedDates: Record<string, boolean>;
};

/** Each kind of consultation has its own list of clinics with each health card. */
export const listingIDOf = ({ consultType, healthCard }: BookingItems) =>
  `${consultType.value ?? ''}___${healthCard.value}`;

const setOf = (keys: (string | number)[] = []) => Object.fromEntries(keys.map((key) => [key, true]));

type Wish = { online: boolean; card: string; isProvider: boolean };

/** The clinics of a kind of consultation: first those that take the card, then those that don't. */
export function listClinics({ online, card, isProvider }: Wish, offer: Offer): ListedClinic[] {
  const kind = online ? 'virtual' : 'onsite';
  const { clinics, schedules } = offer.doctorSchedules[kind];
  const allowed = getAvailableClinicsByHMO(card, online, clinics, offer.hmoObject);
  const cardDays = offer.hmoByType[kind].find(({ partnercode }) => partnercode === card)?.availableDays__virtual;

  // Online it is all the same from which of the doctor's clinics the call comes.
  const daysOf = ({ __hmoDays, schedule }: (typeof allowed)[number]) =>
    online && !isProvider ? (cardDays ?? schedules) : (__hmoDays ?? schedule.map(({ dayofweek }) => dayofweek));

  return [
    ...[...allowed]
      .sort((a, b) => (a.sortorder ?? 0) - (b.sortorder ?? 0))
      .map((clinic) => ({
        ...clinic,
        isAvailable: true,
        allowedDaysObj: setOf(daysOf(clinic).map(adjustBookingDayToDateDay)),
        blockedDates: setOf(offer.v2BlockedDays[online ? 'virtual' : 'f2f'][clinic.clinicid]),
      })),
    ...clinics
      .filter(({ clinicid }) => !findClinic(allowed, clinicid))
      .map((clinic) => ({ ...clinic, isAvailable: false, allowedDaysObj: {}, blockedDates: {} })),
  ];
}

export const isSchedCompatible = (day: string, { allowedDaysObj, blockedDates }: ListedClinic) =>
  Boolean(allowedDaysObj[toInstant(day).day()]) && !blockedDates[day];
