import { getUniqueContents } from '@/core/lists';
import type { ScheduleEntry } from '@/modules/queueTokens/types';

import { formatAggregatedDays } from './formatAggregatedDays';
import { formatHours } from './hours';
import { ScheduleType, ScheduleTypesList } from './scheduleTypes';

/** The details of opening hours. `label` is a text such as "(Walk-Ins only)", or ''. */
type HoursDetails = { scheduletype: string; notes: string; label: string };

/**
 * A group of weekdays with the same opening hours and notes. `dows` contains the numbers of the weekdays, from 0 for
 * Monday, and `days` contains their names as one text. Each slot contains opening hours. Its `time` is '' if the clinic
 * has no set hours.
 */
export type ScheduleGroup = { days: string; dows: number[]; slots: { time: string; info: HoursDetails[] }[] };

/** An entry of the clinic's schedule, with its opening hours as a text. */
type FormattedEntry = { weekday: number; time: string; type: string; notes: string };

const allWeekdays = [0, 1, 2, 3, 4, 5, 6];

/**
 * Groups the weekdays of a clinic's schedule that have the same opening hours and notes. If `onlyVirtual` is true,
 * leaves out opening hours that are only for walk-ins.
 */
export function getGroupedSchedules(schedule: ScheduleEntry[] = [], onlyVirtual = false): ScheduleGroup[] {
  const shownSchedule = onlyVirtual
    ? schedule.filter(({ scheduletype }) => scheduletype !== ScheduleType.walkIn)
    : schedule;
  const formattedEntries = shownSchedule.map(formatEntry);

  const getEntriesOfWeekday = (weekday: number) => formattedEntries.filter((entry) => entry.weekday === weekday);
  const getTimesOfWeekday = (weekday: number) => getSortedTimes(getEntriesOfWeekday(weekday));
  /** Notes only count as the same if they also belong to the same opening hours and the same type of visit. */
  const getComparableNotes = (weekday: number) => {
    const entriesWithNotes = getEntriesOfWeekday(weekday).filter(({ notes }) => notes);
    return entriesWithNotes.map(({ time, type, notes }) => `${time}-${type}-${notes}`).sort();
  };

  const openWeekdays = allWeekdays.filter((weekday) => getEntriesOfWeekday(weekday).length > 0);
  // Group by times first, and then by notes, so that groups with the same times follow each other.
  const groupsWithSameTimes = groupWeekdays(openWeekdays, getTimesOfWeekday);
  const groupsWithSameTimesAndNotes = groupsWithSameTimes.flatMap((weekdays) =>
    groupWeekdays(weekdays, getComparableNotes),
  );
  return groupsWithSameTimesAndNotes.map((weekdays) => {
    const groupEntries = formattedEntries.filter(({ weekday }) => weekdays.includes(weekday));
    return createScheduleGroup(weekdays, groupEntries);
  });
}

const getSortedTimes = (entries: FormattedEntry[]) => getUniqueContents(entries.map(({ time }) => time)).sort();

function createScheduleGroup(weekdays: number[], groupEntries: FormattedEntry[]): ScheduleGroup {
  const slots = getSortedTimes(groupEntries).map((time) => {
    const entriesWithSameHours = groupEntries.filter((entry) => entry.time === time);
    return { time, info: createHoursDetails(entriesWithSameHours, weekdays) };
  });
  return { days: formatAggregatedDays(weekdays), dows: weekdays, slots };
}

const formatEntry = (entry: ScheduleEntry): FormattedEntry => ({
  weekday: entry.dayofweek,
  time: formatHours(entry, '-', 'h:mm a'),
  type: entry.scheduletype || ScheduleType.both,
  notes: entry.notes ?? '',
});

/** Groups the weekdays for which `getTexts` returns the same texts. */
function groupWeekdays(weekdays: number[], getTexts: (weekday: number) => string[]): number[][] {
  const groups = new Map<string, number[]>();
  for (const weekday of weekdays) {
    const groupKey = getTexts(weekday).join('|');
    const previousWeekdays = groups.get(groupKey) ?? [];
    groups.set(groupKey, [...previousWeekdays, weekday]);
  }
  return [...groups.values()];
}

/** Returns the type from `ScheduleTypesList`, such as "Walk-In" for "walk-in". */
const normalizeType = (type: string) =>
  ScheduleTypesList.find((knownType) => knownType.toLowerCase().includes(type.toLowerCase()));

/**
 * Returns the details to show below opening hours. For each type of visit (by appointment, walk-in), they contain a
 * label such as "(Walk-Ins only)" and the clinic's notes.
 */
function createHoursDetails(entriesWithSameHours: FormattedEntry[], weekdays: number[]): HoursDetails[] {
  const getWeekdaysOfType = (type: string) => {
    const entriesOfType = entriesWithSameHours.filter((entry) => normalizeType(entry.type) === type);
    return weekdays.filter((weekday) => entriesOfType.some((entry) => entry.weekday === weekday));
  };
  const appointmentWeekdays = getWeekdaysOfType(ScheduleType.appointment);
  const walkInWeekdays = getWeekdaysOfType(ScheduleType.walkIn);
  const appointmentOnlyWeekdays = excludeWeekdays(appointmentWeekdays, walkInWeekdays);
  const walkInOnlyWeekdays = excludeWeekdays(walkInWeekdays, appointmentWeekdays);

  const details: HoursDetails[] = [];
  const addDetails = (scheduletype: string, labelledWeekdays: number[]) => {
    if (!labelledWeekdays.length) return;
    const label = createTypeLabel(scheduletype, labelledWeekdays, weekdays);
    details.push({ scheduletype, notes: getNotes(entriesWithSameHours, weekdays, scheduletype), label });
  };
  if (weekdays.length === 1) {
    // If the clinic accepts both appointments and walk-ins on this weekday, show both labels and their notes.
    addDetails(ScheduleType.appointment, appointmentWeekdays);
    addDetails(ScheduleType.walkIn, walkInWeekdays);
  } else {
    // Leave out weekdays with both appointments and walk-ins, because "(Walk-Ins only on Mondays)" would be wrong.
    addDetails(ScheduleType.appointment, appointmentOnlyWeekdays);
    addDetails(ScheduleType.walkIn, walkInOnlyWeekdays);
  }
  // An entry that is for both appointments and walk-ins has no label, so only its notes are shown.
  const notesForBoth = getNotes(entriesWithSameHours, weekdays, ScheduleType.both);
  if (notesForBoth) details.push({ scheduletype: ScheduleType.both, notes: notesForBoth, label: '' });
  return details;
}

const excludeWeekdays = (weekdays: number[], excludedWeekdays: number[]) =>
  weekdays.filter((weekday) => !excludedWeekdays.includes(weekday));

/** Returns a text such as "(Walk-Ins only)" or "(Walk-Ins only on Mondays)". */
function createTypeLabel(type: string, weekdaysOfType: number[], weekdaysWithSameHours: number[]): string {
  const hasTypeOnAllWeekdays = weekdaysOfType.length === weekdaysWithSameHours.length;
  if (hasTypeOnAllWeekdays) return `(${type}s only)`;
  const isPlural = true;
  return `(${type}s only on ${formatAggregatedDays(weekdaysOfType, isPlural)})`;
}

function getNotes(entriesWithSameHours: FormattedEntry[], weekdays: number[], scheduletype: string): string {
  // All weekdays of the group have the same notes, so the notes of the first weekday are enough.
  const entriesWithNotes = entriesWithSameHours.filter(
    ({ weekday, type, notes }) => weekday === weekdays[0] && type === scheduletype && notes,
  );
  return entriesWithNotes.map((entry) => entry.notes).join('\n');
}
