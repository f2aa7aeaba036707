import { parseDate } from '@/core/dates/instants';
import { convertPhilippineTimeToUTC, toPhil } from '@/core/dates/philippineTime';

import { apiDayFormat } from '../constants';
import type { ParentEnteredMeasurement } from '../schemas';
import { toDisplayValue } from './constants';
import type { ChartType } from './types';

/**
 * The baby's height and weight, as measured by a parent. The dates have the format `apiDayFormat`, the height is in
 * meters, and the weight in kilograms.
 */
export type MeasurementBody = {
  token: string;
  date: string;
  /** The previous date of an edited entry. Missing for a new entry. */
  originaldate?: string;
  height?: number;
  weight?: number;
};

const formatEntryDay = ({ date }: ParentEnteredMeasurement) => toPhil(date, apiDayFormat);

export const findEntryOfDay = (entries: ParentEnteredMeasurement[], day: string) =>
  entries.find((entry) => formatEntryDay(entry) === day);

export const removeEntryOfDay = (entries: ParentEnteredMeasurement[], day?: string): ParentEnteredMeasurement[] =>
  entries.filter((entry) => formatEntryDay(entry) !== day);

/** If a new or moved entry gets the day of an existing entry, the back end merges them. Returns the existing entry. */
export function findMergeableEntry(
  entries: ParentEnteredMeasurement[],
  { date, originaldate: previousDate }: Pick<MeasurementBody, 'date' | 'originaldate'>,
) {
  // If the date hasn't changed, the entry of this day is the edited entry itself.
  const isDateUnchanged = date === previousDate;
  return isDateUnchanged ? undefined : findEntryOfDay(entries, date);
}

/** Creates the same entry that the back end has created from the request. */
function createSavedEntry(entries: ParentEnteredMeasurement[], requestBody: MeasurementBody): ParentEnteredMeasurement {
  const { date, height, weight } = requestBody;
  // If the day already has an entry, the back end only replaces the values that the request contains.
  const existingEntry = findMergeableEntry(entries, requestBody);
  const philippineDay = parseDate(date, apiDayFormat);
  const dateInUTC = convertPhilippineTimeToUTC(philippineDay);
  return {
    date: dateInUTC.toISOString(),
    height: height ?? existingEntry?.height,
    weight: weight ?? existingEntry?.weight,
  };
}

export function addSavedEntry(entries: ParentEnteredMeasurement[], body: MeasurementBody): ParentEnteredMeasurement[] {
  const savedEntry = createSavedEntry(entries, body);
  const entriesOfOtherDays = removeEntryOfDay(entries, body.date);
  const otherEntries = removeEntryOfDay(entriesOfOtherDays, body.originaldate);
  return [savedEntry, ...otherEntries];
}

/** Whether the back end has saved the entry, which is possible even if the request has failed. */
export function isEntrySaved(entries: ParentEnteredMeasurement[], requestBody: MeasurementBody): boolean {
  const { date, originaldate: previousDate } = requestBody;
  const fetchedEntry = findEntryOfDay(entries, date);
  if (!fetchedEntry) return false;

  const isNewOrMoved = date !== previousDate;
  const isValueSaved = (type: ChartType) => {
    const wasSent = requestBody[type] != null;
    // The back end may have merged the entry with an existing entry of that day, which can contain any value.
    if (isNewOrMoved && !wasSent) return true;
    // If the entry has stayed on its day, a value that wasn't sent must be missing. Missing values count as 0.
    const expectedValue = toDisplayValue(type, requestBody[type] ?? 0);
    const savedValue = toDisplayValue(type, fetchedEntry[type] ?? 0);
    return savedValue === expectedValue;
  };
  const wasMoved = isNewOrMoved && previousDate !== undefined;
  const isStillAtPreviousDate = wasMoved && !!findEntryOfDay(entries, previousDate);
  return isValueSaved('height') && isValueSaved('weight') && !isStillAtPreviousDate;
}
