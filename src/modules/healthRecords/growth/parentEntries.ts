import { parseDate } from '@/core/dates/instants';
import { fromPhilMoment, toPhil } from '@/core/dates/philippineTime';

import { apiDayFormat } from '../constants';
import type { ParentMeasurement } from '../schemas';
import { toDisplayValue } from './constants';
import type { ChartType } from './types';

/**
 * The body of the network request that saves an entry. An entry contains a parent's measurements of one day. The dates
 * have the format `apiDayFormat`. The height is in meters, and the weight is in kilograms.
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
 * Finds the existing entry into which the back end will merge a new or edited entry, because each day can only have one
 * entry. An edited entry that keeps its date isn't merged: the new values replace the old ones.
 */
export const findMergeableEntry = (
  entries: ParentMeasurement[],
  { date, originaldate }: Pick<MeasurementBody, 'date' | 'originaldate'>,
) => (date === originaldate ? undefined : findEntryOfDay(entries, date));

/** Returns the entry that the back end creates from a request. */
function createSavedEntry(entries: ParentMeasurement[], requestBody: MeasurementBody): ParentMeasurement {
  const { date, height, weight } = requestBody;
  // If the day already has an entry, the back end only replaces the values that the request contains.
  const existingEntry = findMergeableEntry(entries, requestBody);
  const philippineDay = parseDate(date, apiDayFormat);
  return {
    date: fromPhilMoment(philippineDay).toISOString(),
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
  const { date, originaldate = date } = requestBody;
  const fetchedEntry = findEntryOfDay(entries, date);
  // The back end may have added the request's values to an existing entry of that day. `createSavedEntry` takes the
  // other values of the day from the fetched entry, so that only the request's values are compared.
  const expectedEntry = createSavedEntry(entries, requestBody);
  const hasExpectedValue = (chartType: ChartType) => {
    const fetchedValue = toDisplayValue(chartType, fetchedEntry?.[chartType] ?? 0);
    const expectedValue = toDisplayValue(chartType, expectedEntry[chartType] ?? 0);
    return fetchedValue === expectedValue;
  };
  if (!fetchedEntry || !hasExpectedValue('height') || !hasExpectedValue('weight')) return false;
  // If the parent has changed the date, saving also removes the entry from the previous day.
  const isDateChanged = originaldate !== date;
  const hasPreviousEntry = isDateChanged && findEntryOfDay(entries, originaldate) !== undefined;
  return !hasPreviousEntry;
}
