import { parseDate } from '@/core/dates/instants';
import { fromPhilMoment, toPhil } from '@/core/dates/philippineTime';

import { apiDayFormat } from '../constants';
import type { ParentMeasurement } from '../schemas';
import { toDisplayValue } from './constants';

/** Days are written in `apiDayFormat`; heights are metres, weights kilograms. */
export type MeasurementBody = { token: string; date: string; originaldate?: string; height?: number; weight?: number };

const dayOf = ({ date }: ParentMeasurement) => toPhil(date, apiDayFormat);

export const findEntryOfDay = (entries: ParentMeasurement[], day: string) =>
  entries.find((entry) => dayOf(entry) === day);

export const withoutEntry = (entries: ParentMeasurement[], day?: string): ParentMeasurement[] =>
  entries.filter((entry) => dayOf(entry) !== day);

/** A parent has one entry a day. An edit replaces its own; anything else is laid over what that day has. */
export const findMergeableEntry = (
  entries: ParentMeasurement[],
  { date, originaldate }: Pick<MeasurementBody, 'date' | 'originaldate'>,
) => (date === originaldate ? undefined : findEntryOfDay(entries, date));

function entryAfter(entries: ParentMeasurement[], body: MeasurementBody) {
  const { date, height, weight } = body;
  const known = findMergeableEntry(entries, body);
  return {
    date: fromPhilMoment(parseDate(date, apiDayFormat)).toISOString(),
    height: height ?? known?.height,
    weight: weight ?? known?.weight,
  };
}

export const withEntry = (entries: ParentMeasurement[], body: MeasurementBody): ParentMeasurement[] => [
  entryAfter(entries, body),
  ...withoutEntry(withoutEntry(entries, body.date), body.originaldate),
];

/** Whether it was saved: then saving it once more would change nothing. */
export function holdsEntry(entries: ParentMeasurement[], body: MeasurementBody): boolean {
  const { date, originaldate = date } = body;
  const [held, due] = [findEntryOfDay(entries, date), entryAfter(entries, body)];
  const isSame = (kind: 'height' | 'weight') =>
    toDisplayValue(kind, held?.[kind] ?? 0) === toDisplayValue(kind, due[kind] ?? 0);
  return (
    !!held && isSame('height') && isSame('weight') && (originaldate === date || !findEntryOfDay(entries, originaldate))
  );
}
