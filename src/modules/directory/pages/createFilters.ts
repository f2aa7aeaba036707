import { store } from '@/core/store/store';

import type { ReferenceListId } from '../constants';
import { DEFAULT_FILTER } from '../filters';
import { processRefDataToFilters } from '../search/referenceFilters';
import type { BookingFilters, ReferenceItem } from '../types';

/** Creates the filters to search for the doctors of an item, such as a hospital or a specialty. */
export function createFilters(item: ReferenceItem, listId: ReferenceListId): BookingFilters {
  const filters = processRefDataToFilters(listId, item, store.getState().Booking.referenceData);
  const hasEmptySpecialtyFilter = filters.specializations?.length === 0;
  if (!hasEmptySpecialtyFilter) return { ...DEFAULT_FILTER, ...filters };

  // The reference data doesn't contain the specialties. An empty filter would find all doctors, so filter by the
  // specialties' names. If the item itself is a specialty, it has no `specializations`.
  const specialtyNames = item.specializations?.length ? item.specializations : [item.name];
  return { ...DEFAULT_FILTER, specializations: specialtyNames.map((name) => ({ name })) };
}
