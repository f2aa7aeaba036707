import { getUniqueContents } from '@/core/lists';
import type { ScheduleEntry } from '@/modules/queueTokens/types';

import { formatAggregatedDays } from './formatAggregatedDays';
import { formatHours } from './hours';
import { ScheduleType, ScheduleTypesList } from './scheduleTypes';

type SlotInfo = { scheduletype: string; notes: string; label: string };

/** Weekdays (`dows`, 0 is Monday) with the same hours and notes. `time` is empty without set hours. */
export type ScheduleGroup = { days: string; dows: number[]; slots: { time: string; info: SlotInfo[] }[] };

type Hours = { day: number; time: string; type: string; notes: string };

const { appointment: byAppointment, walkIn, both: either } = ScheduleType;

/** A clinic's week in as few blocks as possible. */
export function getGroupedSchedules(schedule: ScheduleEntry[] = [], onlyVirtual = false): ScheduleGroup[] {
  const all: Hours[] = schedule
    .filter(({ scheduletype }) => !(onlyVirtual && scheduletype === walkIn))
    .map((entry) => ({
      day: entry.dayofweek,
      time: formatHours(entry, '-', 'h:mm a'),
      type: entry.scheduletype || either,
      notes: entry.notes ?? '',
    }));
  const on = (day?: number) => all.filter((hours) => hours.day === day);
  const timesOn = (day?: number) => getUniqueContents(on(day).map(({ time }) => time)).sort();
  const notesOn = (day: number) =>
    on(day)
      .flatMap(({ time, type, notes }) => (notes ? `${time}-${type}-${notes}` : []))
      .sort();

  const openDays = [0, 1, 2, 3, 4, 5, 6].filter((day) => on(day).length);
  return groupsOf(openDays, timesOn)
    .flatMap((days) => groupsOf(days, notesOn))
    .map((dows) => ({
      days: formatAggregatedDays(dows),
      dows,
      slots: timesOn(dows[0]).map((time) => ({
        time,
        info: infoOf(
          all.filter((hours) => hours.time === time && dows.includes(hours.day)),
          dows,
        ),
      })),
    }));
}

function groupsOf(days: number[], traitsOf: (day: number) => string[]): number[][] {
  const groups = new Map<string, number[]>();
  for (const day of days) {
    const key = traitsOf(day).join('|');
    groups.set(key, [...(groups.get(key) ?? []), day]);
  }
  return [...groups.values()];
}

/** Clinics spell the types in their own ways. */
const knownType = (type: string) => ScheduleTypesList.find((known) => known.toLowerCase().includes(type.toLowerCase()));

/** Tells on which days of a block these hours are for one kind of patient only. */
function infoOf(slot: Hours[], dows: number[]): SlotInfo[] {
  const daysWith = (type: string) =>
    dows.filter((day) => slot.some((one) => one.day === day && knownType(one.type) === type));
  const withBoth = dows.length > 1 ? daysWith(walkIn).filter((day) => daysWith(byAppointment).includes(day)) : [];

  return ScheduleTypesList.flatMap((scheduletype) => {
    const notes = slot
      .filter(({ day, type, notes: text }) => day === dows[0] && type === scheduletype && text)
      .map((one) => one.notes)
      .join('\n');
    if (scheduletype === either) return notes ? { scheduletype, notes, label: '' } : [];
    const days = daysWith(scheduletype).filter((day) => !withBoth.includes(day));
    const when = days.length < dows.length ? ` on ${formatAggregatedDays(days, true)}` : '';
    return days.length ? { scheduletype, notes, label: `(${scheduletype}s only${when})` } : [];
  });
}
