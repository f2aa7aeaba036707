import { getValueByKey } from '@/core/values';

import { DEFAULT_FILTER } from '../filters';
import type { BookingFilters, ItemFilterKey, ReferenceItem, SearchParams } from '../types';

export const getItemName = (item: ReferenceItem | string): string =>
  typeof item === 'string' ? item : (item.name ?? '');

const getItemId = ({ id }: ReferenceItem): string => String(id ?? '');

/** These filters contain complete items, such as hospitals. A search request only contains their names or ids. */
const itemFormatters: Record<ItemFilterKey, (item: ReferenceItem) => string> = {
  serviceIds: getItemId,
  specializations: getItemName,
  locations: getItemName,
  hmos: getItemName,
  hospitals: getItemName,
};

export function convertFiltersToParams(filters: BookingFilters = {}): SearchParams {
  const params: Record<string, unknown> = {};
  for (const [filterKey, filterValue] of Object.entries<unknown>(filters)) {
    const formatItem = getValueByKey(itemFormatters, filterKey);
    if (!formatItem) {
      params[filterKey] = filterValue;
      continue;
    }
    // The value of a cleared filter can be undefined.
    if (Array.isArray(filterValue)) params[filterKey] = filterValue.map((item) => formatItem(item));
  }
  return params;
}

export const setDefaultGetDoctorsParams = (params: SearchParams): SearchParams => ({
  ...params,
  limit: params.limit || DEFAULT_FILTER.limit,
});
