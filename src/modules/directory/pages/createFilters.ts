import { store } from '@/core/store/store';

import type { ReferenceDataIndex } from '../constants';
import { DEFAULT_FILTER } from '../filters';
import { processRefDataToFilters } from '../search/referenceFilters';
import type { BookingFilters, ReferenceItem } from '../types';

/** Creates the filters of a new search for an item of a reference list. */
export function createFilters(item: ReferenceItem, listId: ReferenceDataIndex): BookingFilters {
  const filters = processRefDataToFilters(listId, item, store.getState().Booking.referenceData);
  const hasOnlyUnknownSpecialties = filters.specializations?.length === 0;
  if (!hasOnlyUnknownSpecialties) return { ...DEFAULT_FILTER, ...filters };

  // The list of specialties doesn't contain them, so search for their names. An empty filter would find every doctor.
  const specialtyNames = item.specializations?.length ? item.specializations : [item.name];
  return { ...DEFAULT_FILTER, specializations: specialtyNames.map((name) => ({ name })) };
}
