import type { BlockOff } from '@/modules/appointments/types';

import { philippineDay, weekdayOf } from '../../philippineDays.ts';
import type { Clinic } from '../../samples/clinic.ts';
import type { Doctor } from '../../samples/doctor.ts';
import { sentAs } from '../../sentAs.ts';

const daysAway = 12;

/** Every doctor is away for one day, twelve days from now. */
const isBlocked = (day: string, now: number) => day === philippineDay(now, daysAway);

export const isOpenOn = (clinic: Clinic, day: string, now: number) =>
  clinic.schedule.some(({ dayofweek }) => dayofweek === weekdayOf(day)) && !isBlocked(day, now);

/** The first day on which the clinic can be booked, so many days from now or later. */
export function nextOpenDay(clinic: Clinic, now: number, daysOn: number): string {
  const ahead = Array.from({ length: 14 }, (_, more) => philippineDay(now, daysOn + more));
  const found = ahead.find((day) => isOpenOn(clinic, day, now));
  if (!found) throw new Error(`The clinic ${clinic.name} is never open.`);
  return found;
}

/** The blocked days of each clinic: by year, one mask a month whose lowest bit is the first day. */
export function blockOffsOf({ clinics }: Doctor, now: number) {
  const [year = '', month, day] = philippineDay(now, daysAway).split('-');
  const months = Array.from({ length: 12 }, (_, index) =>
    index + 1 === Number(month) ? 1 << (Number(day) - 1) : null,
  );
  return clinics.map(({ clinicid }) =>
    sentAs<BlockOff>()({ clinicid, f2f: { [year]: months }, virtual: { [year]: months } }),
  );
}
