import { getUniqueContents } from '@/core/lists';
import { getOwnEntry } from '@/core/values';

import { REFERENCE_DATA_INDICES, type ReferenceDataIndex } from '../constants';
import { RefDataToFilterKey } from '../filters';
import type { BookingFilters, ReferenceItem, ReferenceMaps } from '../types';
import { getItemName } from './searchParams';

const { SPECIALIZATION } = REFERENCE_DATA_INDICES;

/** The specialty of this name, if the directory's list has one. */
export function specialtyNamed(referenceData: ReferenceMaps, name: string): ReferenceItem | undefined {
  const byName = referenceData[SPECIALIZATION] ?? {};
  return getOwnEntry(byName, name);
}

/** The one filter that a chosen item stands for. Specialties join those that are chosen already. */
export function processRefDataToFilters(
  index: ReferenceDataIndex,
  chosen: ReferenceItem | ReferenceItem[],
  referenceData: ReferenceMaps,
  current: BookingFilters['specializations'] = [],
): BookingFilters {
  const items = [chosen].flat();
  const key = RefDataToFilterKey[index];
  if (key === 'societies') return { societies: items.map(getItemName) };
  if (key === 'name') return { name: items[0]?.name };
  if (key !== 'specializations') return { [key]: items };

  const added = items.flatMap((item) => (index === SPECIALIZATION ? item.name : (item.specializations ?? [])));
  const names = getUniqueContents([...current.map(getItemName), ...added]);
  return { specializations: names.flatMap((name) => specialtyNamed(referenceData, name) ?? []) };
}
