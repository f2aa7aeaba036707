import { parseDate } from '@/core/dates/instants';
import { fromPhilMoment, toPhil } from '@/core/dates/philippineTime';

import { apiDayFormat } from '../constants';
import type { ParentMeasurement } from '../schemas';
import { toDisplayValue } from './constants';
import type { ChartType } from './types';

/**
 * The body of the network request that saves an entry: the baby's height and weight on one day, measured by a parent.
 * The dates have the format `apiDayFormat`. The height is in meters, and the weight is in kilograms.
 */
export type MeasurementBody = {
  token: string;
  date: string;
  /** The previous date of an edited entry. Missing for a new entry. */
  originaldate?: string;
  height?: number;
  weight?: number;
};

const formatEntryDay = ({ date }: ParentMeasurement) => toPhil(date, apiDayFormat);

export const findEntryOfDay = (entries: ParentMeasurement[], day: string) =>
  entries.find((entry) => formatEntryDay(entry) === day);

export const removeEntryOfDay = (entries: ParentMeasurement[], day?: string): ParentMeasurement[] =>
  entries.filter((entry) => formatEntryDay(entry) !== day);

/**
 * Each day can only have one entry. So if a new or moved entry gets the day of an existing entry, the back end merges
 * them. Returns this existing entry.
 */
export function findMergeableEntry(
  entries: ParentMeasurement[],
  { date, originaldate: previousDate }: Pick<MeasurementBody, 'date' | 'originaldate'>,
) {
  // If the parent edits an entry without moving it, the day contains no other entry.
  const isEditedInPlace = date === previousDate;
  return isEditedInPlace ? undefined : findEntryOfDay(entries, date);
}

/** Creates the entry on the phone by the same rules as the back end. */
function createSavedEntry(entries: ParentMeasurement[], requestBody: MeasurementBody): ParentMeasurement {
  const { date, height, weight } = requestBody;
  // If the day already has an entry, the back end only replaces the values that the request contains.
  const existingEntry = findMergeableEntry(entries, requestBody);
  const philippineDay = parseDate(date, apiDayFormat);
  const dateInUTC = fromPhilMoment(philippineDay);
  return {
    date: dateInUTC.toISOString(),
    height: height ?? existingEntry?.height,
    weight: weight ?? existingEntry?.weight,
  };
}

export function addSavedEntry(entries: ParentMeasurement[], body: MeasurementBody): ParentMeasurement[] {
  const savedEntry = createSavedEntry(entries, body);
  const entriesOfOtherDays = removeEntryOfDay(entries, body.date);
  const otherEntries = removeEntryOfDay(entriesOfOtherDays, body.originaldate);
  return [savedEntry, ...otherEntries];
}

/** Whether the back end has saved the entry, which is possible even if the request has failed. */
export function isEntrySaved(entries: ParentMeasurement[], requestBody: MeasurementBody): boolean {
  const { date, originaldate: previousDate } = requestBody;
  const fetchedEntry = findEntryOfDay(entries, date);
  if (!fetchedEntry) return false;

  const isNewOrMoved = date !== previousDate;
  const hasExpectedValue = (chartType: ChartType) => {
    const sentValue = requestBody[chartType];
    // If the day already had an entry, the back end has kept its value, so any value is fine.
    if (isNewOrMoved && sentValue == null) return true;
    const fetchedValue = fetchedEntry[chartType];
    return toDisplayValue(chartType, fetchedValue ?? 0) === toDisplayValue(chartType, sentValue ?? 0);
  };
  if (!hasExpectedValue('height') || !hasExpectedValue('weight')) return false;

  // If the parent has moved the entry to another day, saving also removes the entry from its previous day.
  const isMoved = previousDate !== undefined && isNewOrMoved;
  return !isMoved || !findEntryOfDay(entries, previousDate);
}
