import type { BlockOff } from '@/modules/appointments/types';

import { formatPhilippineDay, getWeekday } from '../../philippineDays.ts';
import { withKnownFields } from '../../responseTypes.ts';
import type { Clinic } from '../../samples/clinic.ts';
import type { Doctor } from '../../samples/doctor.ts';
import type { Sandbox } from '../../sandbox.ts';

/** All clinics are closed on the day that is this number of days from today. */
const generalClosingDay = 12;
/** How many days `findNextOpenDay` checks. */
const searchedDays = 14;

const getClosedDays = ({ closedInDays }: Clinic, currentTime: number) =>
  [...closedInDays, generalClosingDay].map((daysFromToday) => formatPhilippineDay(currentTime, daysFromToday));

export function isOpenOn(clinic: Clinic, day: string, currentTime: number): boolean {
  const hasHours = clinic.schedule.some(({ dayofweek }) => dayofweek === getWeekday(day));
  return hasHours && !getClosedDays(clinic, currentTime).includes(day);
}

/** Returns the clinic's first open day that is at least the given number of days from today. */
export function findNextOpenDay(clinic: Clinic, currentTime: number, daysFromToday: number): string {
  const days = Array.from({ length: searchedDays }, (_, index) =>
    formatPhilippineDay(currentTime, daysFromToday + index),
  );
  const openDay = days.find((day) => isOpenOn(clinic, day, currentTime));
  if (!openDay) throw new Error(`The clinic ${clinic.name} is never open.`);
  return openDay;
}

/** Encodes days as one bit mask per month, grouped by year. The lowest bit is the first day of the month. */
function createMonthMasks(days: string[]) {
  const masksByYear: Record<string, (number | null)[]> = {};
  for (const dayText of days) {
    const [year = 0, month = 1, day = 1] = dayText.split('-').map(Number);
    const masks = masksByYear[year] ?? Array(12).fill(null);
    masks[month - 1] = (masks[month - 1] ?? 0) | (1 << (day - 1));
    masksByYear[year] = masks;
  }
  return masksByYear;
}

/** Stores the days that doctors have blocked through /control. Clinics can't be booked on these days and on their closed days. */
export function blockOffs(sandbox: Sandbox) {
  const blockedDays = new Map<Clinic, string[]>();
  const getUnavailableDays = (clinic: Clinic) => [
    ...getClosedDays(clinic, sandbox.clock.now()),
    ...(blockedDays.get(clinic) ?? []),
  ];
  return {
    isBlocked: (clinic: Clinic | undefined, day: string) => Boolean(clinic && getUnavailableDays(clinic).includes(day)),
    formatBlockOffs: (doctor?: Doctor) =>
      (doctor?.clinics ?? []).map((clinic) => {
        const masks = createMonthMasks(getUnavailableDays(clinic));
        // The clinic is closed for visits ("f2f") and for online consultations on the same days.
        return withKnownFields<BlockOff>()({ clinicid: clinic.clinicid, f2f: masks, virtual: masks });
      }),
    blockDay({ clinics }: Doctor, day: string) {
      for (const clinic of clinics) blockedDays.set(clinic, [...(blockedDays.get(clinic) ?? []), day]);
    },
  };
}
