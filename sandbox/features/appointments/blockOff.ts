import type { BlockOff } from '@/modules/appointments/types';

import { formatPhilippineDay, weekdayOf } from '../../philippineDays.ts';
import { withKnownFields } from '../../responseTypes.ts';
import type { Clinic } from '../../samples/clinic.ts';
import type { Doctor } from '../../samples/doctor.ts';
import type { Sandbox } from '../../sandbox.ts';

const daysAway = 12;

/** Every doctor is away for one day, twelve days from now, and some on further days. */
const daysOff = ({ awayIn }: Clinic, now: number) =>
  [...awayIn, daysAway].map((days) => formatPhilippineDay(now, days));

export const isOpenOn = (clinic: Clinic, day: string, now: number) =>
  clinic.schedule.some(({ dayofweek }) => dayofweek === weekdayOf(day)) && !daysOff(clinic, now).includes(day);

/** The first day on which the clinic can be booked, so many days from now or later. */
export function findNextOpenDay(clinic: Clinic, now: number, daysOn: number): string {
  const ahead = Array.from({ length: 14 }, (_, more) => formatPhilippineDay(now, daysOn + more));
  const found = ahead.find((day) => isOpenOn(clinic, day, now));
  if (!found) throw new Error(`The clinic ${clinic.name} is never open.`);
  return found;
}

/** By year, one mask a month whose lowest bit is the first day. */
function masksOf(days: string[]) {
  const years: Record<string, (number | null)[]> = {};
  for (const [year = 0, month = 1, day = 1] of days.map((one) => one.split('-').map(Number))) {
    const months = years[year] ?? Array(12).fill(null);
    months[month - 1] = (months[month - 1] ?? 0) | (1 << (day - 1));
    years[year] = months;
  }
  return years;
}

/** The days on which clinics can't be booked, with those that doctors have blocked in this sandbox. */
export function blockOffs(sandbox: Sandbox) {
  const added = new Map<Clinic, string[]>();
  const daysOf = (clinic: Clinic) => [...daysOff(clinic, sandbox.clock.now()), ...(added.get(clinic) ?? [])];
  return {
    isBlocked: (clinic: Clinic | undefined, day: string) => Boolean(clinic && daysOf(clinic).includes(day)),
    of: (doctor?: Doctor) =>
      (doctor?.clinics ?? []).map((clinic) => {
        const masks = masksOf(daysOf(clinic));
        return withKnownFields<BlockOff>()({ clinicid: clinic.clinicid, f2f: masks, virtual: masks });
      }),
    add({ clinics }: Doctor, day: string) {
      for (const clinic of clinics) added.set(clinic, [...(added.get(clinic) ?? []), day]);
    },
  };
}
