import { store } from '@/core/store/store';

import type { ReferenceListId } from '../constants';
import { DEFAULT_FILTER } from '../filters';
import { processRefDataToFilters } from '../search/referenceFilters';
import type { BookingFilters, ReferenceItem } from '../types';

/** Creates the filters to search for the doctors of an item, such as a hospital. */
export function createFilters(item: ReferenceItem, listId: ReferenceListId): BookingFilters {
  const filters = processRefDataToFilters(listId, item, store.getState().Booking.referenceData);
  // The specialty filter is empty if the app's list of specialties doesn't contain the specialties of the item.
  const isSpecialtyFilterEmpty = filters.specializations?.length === 0;
  if (!isSpecialtyFilterEmpty) return { ...DEFAULT_FILTER, ...filters };

  // An empty filter would find all doctors, so search for the names of the specialties instead.
  const namesInItem = item.specializations ?? [];
  // A specialty has no `specializations`.
  const specialtyNames = namesInItem.length > 0 ? namesInItem : [item.name];
  return { ...DEFAULT_FILTER, specializations: specialtyNames.map((name) => ({ name })) };
}
