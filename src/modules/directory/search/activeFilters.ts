import { toInstant } from '@/core/dates/instants';
import { dateFormat } from '@/core/dates/patterns';

import { type BookingFilterKey, FiltersExcludedFromCount } from '../filters';
import type { BookingFilters, ReferenceItem } from '../types';
import { getItemName } from './searchParams';

type Value = ReferenceItem | string | number;

/** `value` is the very entry of the filter, so that it can be taken out again. */
export type FilterChip = { key: BookingFilterKey; value: Value; text: string };

const counted = (filters: BookingFilters = {}) =>
  (Object.entries(filters) as [BookingFilterKey, Value | Value[] | undefined][])
    .filter(([key]) => !FiltersExcludedFromCount.includes(key))
    .flatMap(([key, given]) => (given ? [given].flat() : []).map((value) => ({ key, value })));

export const getFiltersCount = (filters?: BookingFilters): number => counted(filters).length;

/** @unused */
export const formatFiltersToText = (filters?: BookingFilters): FilterChip[] =>
  counted(filters)
    .map(({ key, value }) => ({ key, value, text: textOf(key, value) }))
    .filter(({ text }) => text);

function textOf(key: BookingFilterKey, value: Value): string {
  if (typeof value === 'object') return getItemName(value);
  return key === 'date' ? toInstant(value).format(dateFormat) : String(value);
}
