import type { Clinic, ScheduleEntry } from '@/modules/queueTokens/types';

type ClinicID = Clinic['clinicid'];

/** By weekday, from Monday on, when clinics are open. */
export type DayMap = Record<number, (ScheduleEntry & { clinicid: ClinicID })[]>;

/** @unused */
export function mapToDOW({ clinicid, schedule }: Pick<Clinic, 'clinicid' | 'schedule'>): DayMap {
  const days: DayMap = {};
  for (const entry of schedule) {
    days[entry.dayofweek] ??= [];
    days[entry.dayofweek]?.push({ clinicid, ...entry });
  }
  return days;
}

/** @unused */
export function unionDOWMap(a: DayMap, b: DayMap): DayMap {
  const union = { ...a };
  for (const [day, entries] of Object.entries(b)) union[Number(day)] = [...(a[Number(day)] ?? []), ...entries];
  return union;
}

/** Whether a weekday can be booked; Monday is the lowest bit. */
export const dowValidToAvailableDOWs = (dayofweek: number, availability: number): boolean =>
  ((availability >> dayofweek) & 1) === 1;

/** Leaves the days and clinics that can be booked. @unused */
export function filterDOWMap(days: DayMap, clinics: { clinicid: ClinicID; availability: number }[]): DayMap {
  const availabilities = new Map(clinics.map(({ clinicid, availability }) => [clinicid, availability]));
  const open = Object.entries(days).map(([day, entries]) => [
    day,
    entries.filter(({ clinicid }) => dowValidToAvailableDOWs(Number(day), availabilities.get(clinicid) ?? 0)),
  ]);
  return Object.fromEntries(open.filter(([, entries]) => entries?.length));
}

/** From the blocked dates of each clinic, the clinics that are blocked on each date. @unused */
export function mapClinicBlockedSchedulesByDate(blocked: Record<string, string[]>): Record<string, number[]> {
  const dates: Record<string, number[]> = {};
  for (const [clinicid, days] of Object.entries(blocked)) {
    for (const day of days) dates[day] = [...(dates[day] ?? []), Number(clinicid)];
  }
  return dates;
}
