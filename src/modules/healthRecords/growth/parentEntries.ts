import { parseDate } from '@/core/dates/instants';
import { fromPhilMoment, toPhil } from '@/core/dates/philippineTime';

import { apiDayFormat } from '../constants';
import type { ParentMeasurement } from '../schemas';
import { toDisplayValue } from './constants';
import type { ChartType } from './types';

/**
 * A parent's measurement. The dates have the format `apiDayFormat`, the height is in meters, and the weight in
 * kilograms.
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

/** If a new or moved entry gets the day of an existing entry, the back end merges them. Returns the existing entry. */
export function findMergeableEntry(
  entries: ParentMeasurement[],
  { date, originaldate: previousDate }: Pick<MeasurementBody, 'date' | 'originaldate'>,
) {
  // The entry of this day is the edited entry itself, so there is nothing to merge.
  const isEditedInPlace = date === previousDate;
  return isEditedInPlace ? undefined : findEntryOfDay(entries, date);
}

/** Must merge entries in the same way as the back end. */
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
    // No value was sent, so any value of the day's previous entry is fine.
    if (isNewOrMoved && sentValue == null) return true;
    const fetchedValue = fetchedEntry[chartType];
    return toDisplayValue(chartType, fetchedValue ?? 0) === toDisplayValue(chartType, sentValue ?? 0);
  };
  if (!hasExpectedValue('height') || !hasExpectedValue('weight')) return false;

  // A moved entry only counts as saved if its previous day is empty.
  const isMoved = previousDate !== undefined && isNewOrMoved;
  return !isMoved || !findEntryOfDay(entries, previousDate);
}
