import { toInstant } from '@/core/dates/instants';
import { dateFormat } from '@/core/dates/patterns';

import { type BookingFilterKey, FiltersExcludedFromCount } from '../filters';
import type { BookingFilters, ReferenceItem } from '../types';
import { getItemName } from './searchParams';

type FilterValue = ReferenceItem | string | number;

/**
 * A filter value that the patient can remove. `value` is the same object as in the filters, so that the app can find
 * the value there.
 */
export type FilterChip = { key: BookingFilterKey; value: FilterValue; text: string };

function getActiveFilterValues(filters: BookingFilters = {}): Omit<FilterChip, 'text'>[] {
  const filterEntries = Object.entries(filters) as [BookingFilterKey, FilterValue | FilterValue[] | undefined][];
  const activeEntries = filterEntries.filter(([key]) => !FiltersExcludedFromCount.includes(key));
  return activeEntries.flatMap(([key, valueOrList]) => {
    const values = valueOrList ? [valueOrList].flat() : [];
    return values.map((value) => ({ key, value }));
  });
}

export const getFiltersCount = (filters?: BookingFilters): number => getActiveFilterValues(filters).length;

/** Returns a chip for each filter value that `getFiltersCount` counts. Leaves out values without a text. @unused */
export const formatFiltersToText = (filters?: BookingFilters): FilterChip[] =>
  getActiveFilterValues(filters)
    .map(({ key, value }) => ({ key, value, text: formatFilterValue(key, value) }))
    .filter(({ text }) => text);

function formatFilterValue(key: BookingFilterKey, value: FilterValue): string {
  if (typeof value === 'object') return getItemName(value);
  return key === 'date' ? toInstant(value).format(dateFormat) : String(value);
}
