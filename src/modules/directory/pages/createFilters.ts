import { store } from '@/core/store/store';

import type { ReferenceListId } from '../constants';
import { DEFAULT_FILTER } from '../filters';
import { processRefDataToFilters } from '../search/referenceFilters';
import type { BookingFilters, ReferenceItem } from '../types';

/** Creates the filters to search for the doctors of an item, such as a hospital. */
export function createFilters(item: ReferenceItem, listId: ReferenceListId): BookingFilters {
  const filters = processRefDataToFilters(listId, item, store.getState().Booking.referenceData);
  // `specializations` is empty if the app's list of specialties contains none of the item's specialties.
  const hasEmptySpecialtyFilter = filters.specializations?.length === 0;
  if (!hasEmptySpecialtyFilter) return { ...DEFAULT_FILTER, ...filters };

  // An empty filter would find all doctors, so search for the names of the specialties.
  const relatedSpecialties = item.specializations ?? [];
  const isSpecialty = relatedSpecialties.length === 0;
  const specialtyNames = isSpecialty ? [item.name] : relatedSpecialties;
  return { ...DEFAULT_FILTER, specializations: specialtyNames.map((name) => ({ name })) };
}
