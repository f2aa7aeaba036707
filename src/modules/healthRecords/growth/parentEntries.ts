import { parseDate } from '@/core/dates/instants';
import { fromPhilMoment, toPhil } from '@/core/dates/philippineTime';

import { sentDayFormat } from '../constants';
import type { ParentMeasurement } from '../schemas';
import { shownValue } from './constants';

/** Days are written in `sentDayFormat`; heights are metres, weights kilograms. */
export type MeasurementBody = { token: string; date: string; originaldate?: string; height?: number; weight?: number };

const dayOf = ({ date }: ParentMeasurement) => toPhil(date, sentDayFormat);

export const entryOn = (entries: ParentMeasurement[], day: string) => entries.find((entry) => dayOf(entry) === day);

export const withoutEntry = (entries: ParentMeasurement[], day?: string): ParentMeasurement[] =>
  entries.filter((entry) => dayOf(entry) !== day);

/** A parent has one entry a day. An edit replaces its own; anything else is laid over what that day has. */
export const entryBeneath = (
  entries: ParentMeasurement[],
  { date, originaldate }: Pick<MeasurementBody, 'date' | 'originaldate'>,
) => (date === originaldate ? undefined : entryOn(entries, date));

function entryAfter(entries: ParentMeasurement[], body: MeasurementBody) {
  const { date, height, weight } = body;
  const known = entryBeneath(entries, body);
  return {
    date: fromPhilMoment(parseDate(date, sentDayFormat)).toISOString(),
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
  const [held, due] = [entryOn(entries, date), entryAfter(entries, body)];
  const isSame = (kind: 'height' | 'weight') =>
    shownValue(kind, held?.[kind] ?? 0) === shownValue(kind, due[kind] ?? 0);
  return !!held && isSame('height') && isSame('weight') && (originaldate === date || !entryOn(entries, originaldate));
}
