import type { BlockOff } from '@/modules/appointments/types';

import { formatPhilippineDay, getWeekday } from '../../philippineDays.ts';
import { checkResponseType } from '../../responseTypes.ts';
import type { Clinic } from '../../samples/clinic.ts';
import type { Doctor } from '../../samples/doctor.ts';
import type { Sandbox } from '../../sandbox.ts';

/** All clinics are closed on the day that is this number of days from today. */
const daysUntilGeneralClosing = 12;
const maxSearchedDays = 14;

const getClosedDays = ({ closedInDays }: Clinic, currentTime: number) =>
  [...closedInDays, daysUntilGeneralClosing].map((daysFromToday) => formatPhilippineDay(currentTime, daysFromToday));

/** Checks the clinic's opening hours and closed days, but not the days that the doctor has blocked. */
export function isOpenOn(clinic: Clinic, day: string, currentTime: number): boolean {
  const hasHours = clinic.schedule.some(({ dayofweek }) => dayofweek === getWeekday(day));
  return hasHours && !getClosedDays(clinic, currentTime).includes(day);
}

/** Returns the clinic's first open day that is at least the given number of days from today. */
export function findNextOpenDay(clinic: Clinic, currentTime: number, daysFromToday: number): string {
  const days = Array.from({ length: maxSearchedDays }, (_, index) =>
    formatPhilippineDay(currentTime, daysFromToday + index),
  );
  const openDay = days.find((day) => isOpenOn(clinic, day, currentTime));
  if (!openDay) throw new Error(`The clinic ${clinic.name} is never open.`);
  return openDay;
}

/**
 * Encodes days in the format of the back end. Each year has a list of twelve numbers, one for each month. In each
 * number, the lowest bit stands for the first day of the month. Months without any of the days are null.
 */
function encodeDays(days: string[]) {
  const monthMasksByYear: Record<string, (number | null)[]> = {};
  for (const dayText of days) {
    const [year = 0, month = 1, dayOfMonth = 1] = dayText.split('-').map(Number);
    const monthMasks = monthMasksByYear[year] ?? Array(12).fill(null);
    const dayBit = 1 << (dayOfMonth - 1);
    monthMasks[month - 1] = (monthMasks[month - 1] ?? 0) | dayBit;
    monthMasksByYear[year] = monthMasks;
  }
  return monthMasksByYear;
}

/** Stores the days that doctors have blocked. Patients can't book a clinic on these days and on its closed days. */
export function unavailabilityFeature(sandbox: Sandbox) {
  const blockedDaysByClinic = new Map<Clinic, string[]>();
  const getUnavailableDays = (clinic: Clinic) => [
    ...getClosedDays(clinic, sandbox.clock.now()),
    ...(blockedDaysByClinic.get(clinic) ?? []),
  ];
  return {
    /** Checks the days that the doctor has blocked and the clinic's closed days, but not the opening hours. */
    isBlocked: (clinic: Clinic | undefined, day: string) => Boolean(clinic && getUnavailableDays(clinic).includes(day)),
    formatUnavailableDays: (doctor?: Doctor) =>
      (doctor?.clinics ?? []).map((clinic) => {
        const encodedDays = encodeDays(getUnavailableDays(clinic));
        // The days are the same for visits to the clinic ("f2f", face to face) and for online consultations.
        const blockOff = { clinicid: clinic.clinicid, f2f: encodedDays, virtual: encodedDays };
        // Returns `blockOff` unchanged. The call only makes the compiler compare `blockOff` with the app's type.
        return checkResponseType<BlockOff>()(blockOff);
      }),
    blockDay({ clinics }: Doctor, day: string) {
      for (const clinic of clinics) blockedDaysByClinic.set(clinic, [...(blockedDaysByClinic.get(clinic) ?? []), day]);
    },
  };
}
