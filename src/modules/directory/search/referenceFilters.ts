import { getUniqueContents } from '@/core/lists';
import { getValueByKey } from '@/core/values';

import { REFERENCE_DATA_INDICES, type ReferenceListId } from '../constants';
import { RefDataToFilterKey } from '../filters';
import type { BookingFilters, ReferenceItem, ReferenceMaps } from '../types';
import { getItemName } from './searchParams';

const { SPECIALIZATION } = REFERENCE_DATA_INDICES;

export function findSpecialty(referenceData: ReferenceMaps, name: string): ReferenceItem | undefined {
  const specialtiesByName = referenceData[SPECIALIZATION] ?? {};
  return getValueByKey(specialtiesByName, name);
}

/**
 * Creates a search filter from the items that the patient has selected in a list, such as the list of hospitals. A
 * filter for specialties also keeps `currentSpecialties`.
 */
export function processRefDataToFilters(
  listId: ReferenceListId,
  selectedItemOrItems: ReferenceItem | ReferenceItem[],
  referenceData: ReferenceMaps,
  currentSpecialties: BookingFilters['specializations'] = [],
): BookingFilters {
  const selectedItems = [selectedItemOrItems].flat();
  const filterKey = RefDataToFilterKey[listId];
  if (filterKey === 'societies') return { societies: selectedItems.map(getItemName) };
  if (filterKey === 'name') return { name: selectedItems[0]?.name };
  if (filterKey !== 'specializations') return { [filterKey]: selectedItems };

  const currentNames = currentSpecialties.map(getItemName);
  const addedNames = selectedItems.flatMap((item) =>
    listId === SPECIALIZATION ? item.name : (item.specializations ?? []),
  );
  const allNames = getUniqueContents([...currentNames, ...addedNames]);
  return { specializations: allNames.flatMap((name) => findSpecialty(referenceData, name) ?? []) };
}
