import type { Clinic, ScheduleEntry } from '@/modules/queueTokens/types';

type ClinicID = Clinic['clinicid'];

/** The opening hours of several clinics, by weekday. 0 is Monday. */
export type HoursByWeekday = Record<number, (ScheduleEntry & { clinicid: ClinicID })[]>;

/** Groups a clinic's opening hours by weekday. @unused */
export function mapToDOW({ clinicid, schedule }: Pick<Clinic, 'clinicid' | 'schedule'>): HoursByWeekday {
  const hoursByWeekday: HoursByWeekday = {};
  for (const entry of schedule) {
    hoursByWeekday[entry.dayofweek] ??= [];
    hoursByWeekday[entry.dayofweek]?.push({ clinicid, ...entry });
  }
  return hoursByWeekday;
}

/** Merges the opening hours of two groups of clinics. @unused */
export function unionDOWMap(hours: HoursByWeekday, otherHours: HoursByWeekday): HoursByWeekday {
  const mergedHours = { ...hours };
  for (const [key, otherEntries] of Object.entries(otherHours)) {
    const weekday = Number(key);
    mergedHours[weekday] = [...(hours[weekday] ?? []), ...otherEntries];
  }
  return mergedHours;
}

/** Whether a bit mask contains a weekday. Weekday 0 is Monday, which is the lowest bit. */
export const dowValidToAvailableDOWs = (weekday: number, availabilityMask: number): boolean =>
  ((availabilityMask >> weekday) & 1) === 1;

/** Removes the opening hours on weekdays when the clinic isn't available. @unused */
export function filterDOWMap(
  hoursByWeekday: HoursByWeekday,
  clinics: { clinicid: ClinicID; availability: number }[],
): HoursByWeekday {
  const availabilityMasks = new Map(clinics.map(({ clinicid, availability }) => [clinicid, availability]));
  const availableHours: HoursByWeekday = {};
  for (const [key, entries] of Object.entries(hoursByWeekday)) {
    const weekday = Number(key);
    const availableEntries = entries.filter(({ clinicid }) =>
      dowValidToAvailableDOWs(weekday, availabilityMasks.get(clinicid) ?? 0),
    );
    if (availableEntries.length) availableHours[weekday] = availableEntries;
  }
  return availableHours;
}

/** Converts the blocked dates of each clinic to the ids of the clinics that are blocked on each date. @unused */
export function mapClinicBlockedSchedulesByDate(datesByClinic: Record<string, string[]>): Record<string, number[]> {
  const clinicsByDate: Record<string, number[]> = {};
  for (const [clinicId, dates] of Object.entries(datesByClinic)) {
    for (const date of dates) clinicsByDate[date] = [...(clinicsByDate[date] ?? []), Number(clinicId)];
  }
  return clinicsByDate;
}
