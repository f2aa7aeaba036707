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
  const hasType = (weekday: number, type: string) =>
    entriesWithSameHours.some((entry) => entry.weekday === weekday && normalizeType(entry.type) === type);
  // All these weekdays have the same notes, so the notes of the first weekday are enough.
  const firstWeekdayEntries = entriesWithSameHours.filter(({ weekday }) => weekday === weekdays[0]);

  function createTypeDetails(type: string, otherType: string): HoursDetails[] {
    const weekdaysOfType = weekdays.filter((weekday) => hasType(weekday, type));
    const weekdaysOfOnlyThisType = weekdaysOfType.filter((weekday) => !hasType(weekday, otherType));
    // A single weekday with both types gets both labels, each with the notes for that type. In a group of weekdays, the
    // label "(Walk-Ins only on Mondays)" would be wrong if the clinic also accepts appointments on Mondays.
    const labelledWeekdays = weekdays.length === 1 ? weekdaysOfType : weekdaysOfOnlyThisType;
    if (!labelledWeekdays.length) return [];
    const areAllWeekdaysLabelled = labelledWeekdays.length === weekdays.length;
    const label = areAllWeekdaysLabelled
      ? `(${type}s only)`
      : `(${type}s only on ${formatPluralWeekdays(labelledWeekdays)})`;
    return [{ scheduletype: type, notes: joinNotes(firstWeekdayEntries, type), label }];
  }

  const { appointment, walkIn, both } = ScheduleType;
  const details = [...createTypeDetails(appointment, walkIn), ...createTypeDetails(walkIn, appointment)];
  // An entry that is for both appointments and walk-ins has no label, so only its notes are shown.
  const notesForBoth = joinNotes(firstWeekdayEntries, both);
  return notesForBoth ? [...details, { scheduletype: both, notes: notesForBoth, label: '' }] : details;
}

/** Returns a text such as "Mondays and Tuesdays". */
function formatPluralWeekdays(weekdays: number[]): string {
  const isPlural = true;
  return formatAggregatedDays(weekdays, isPlural);
}

function joinNotes(entries: FormattedEntry[], scheduletype: string): string {
  const entriesWithNotes = entries.filter(({ type, notes }) => type === scheduletype && notes);
  return entriesWithNotes.map(({ notes }) => notes).join('\n');
}
