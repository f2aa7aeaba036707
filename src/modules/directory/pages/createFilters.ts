import { store } from '@/core/store/store';

import type { ReferenceListId } from '../constants';
import { DEFAULT_FILTER } from '../filters';
import { processRefDataToFilters } from '../search/referenceFilters';
import type { BookingFilters, ReferenceItem } from '../types';

/** Creates the filters to search for the doctors of an item, such as a hospital. */
export function createFilters(item: ReferenceItem, listId: ReferenceListId): BookingFilters {
  const filters = processRefDataToFilters(listId, item, store.getState().Booking.referenceData);
  // `processRefDataToFilters` leaves out specialties that the app's list of specialties doesn't contain.
  const areAllSpecialtiesMissing = filters.specializations?.length === 0;
  if (!areAllSpecialtiesMissing) return { ...DEFAULT_FILTER, ...filters };

  // Without a specialty, the search would find all doctors, so search for the missing specialties by name.
  const namesInGroup = item.specializations ?? [];
  const isGroupOfSpecialties = namesInGroup.length > 0;
  const specialtyNames = isGroupOfSpecialties ? namesInGroup : [item.name];
  return { ...DEFAULT_FILTER, specializations: specialtyNames.map((name) => ({ name })) };
}
