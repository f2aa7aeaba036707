import { store } from '@/core/store/store';

import type { ReferenceDataIndex } from '../constants';
import { DEFAULT_FILTER } from '../filters';
import { processRefDataToFilters } from '../search/referenceFilters';
import type { BookingFilters, ReferenceItem } from '../types';

/** A fresh search for what a tile shows. */
export function createFilters(item: ReferenceItem, index: ReferenceDataIndex): BookingFilters {
  const filters = processRefDataToFilters(index, item, store.getState().Booking.referenceData);
  // Of specialties that the list doesn't know, the names do: without any, every doctor would be found.
  if (filters.specializations?.length === 0) {
    const names = item.specializations?.length ? item.specializations : [item.name];
    return { ...DEFAULT_FILTER, specializations: names.map((name) => ({ name })) };
  }
  return { ...DEFAULT_FILTER, ...filters };
}
