import { store } from '@/core/store/store';

import type { ReferenceListId } from '../constants';
import { DEFAULT_FILTER } from '../filters';
import { processRefDataToFilters } from '../search/referenceFilters';
import type { BookingFilters, ReferenceItem } from '../types';

/** Creates the filters of a new search for an item that the patient has selected, such as a hospital. */
export function createFilters(item: ReferenceItem, listId: ReferenceListId): BookingFilters {
  const filters = processRefDataToFilters(listId, item, store.getState().Booking.referenceData);
  // An empty `specializations` list means that the app's list of specialties doesn't contain the item's specialties.
  // For other items, such as a hospital, `specializations` is undefined.
  const areSpecialtiesUnknown = filters.specializations?.length === 0;
  if (areSpecialtiesUnknown) {
    // Search for the names of the specialties. With an empty filter, the search would find all doctors.
    const specialtyNames = item.specializations?.length ? item.specializations : [item.name];
    return { ...DEFAULT_FILTER, specializations: specialtyNames.map((name) => ({ name })) };
  }
  return { ...DEFAULT_FILTER, ...filters };
}
