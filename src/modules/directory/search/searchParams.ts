import { DEFAULT_FILTER } from '../filters';
import type { BookingFilters, ItemFilterKey, ReferenceItem, SearchParams } from '../types';

export const getItemName = (item: ReferenceItem | string): string =>
  typeof item === 'string' ? item : (item.name ?? '');

const getItemId = ({ id }: ReferenceItem): string => String(id ?? '');

/** Converts a reference item to the text that the directory expects in this filter. */
const itemConverters: Record<ItemFilterKey, (item: ReferenceItem) => string> = {
  serviceIds: getItemId,
  specializations: getItemName,
  locations: getItemName,
  hmos: getItemName,
  hospitals: getItemName,
};

const isItemFilter = (filterKey: string): filterKey is ItemFilterKey => Object.hasOwn(itemConverters, filterKey);

/** Converts the filters to the parameters of a search request. Leaves out item filters without a list. */
export function convertFiltersToParams(filters: BookingFilters = {}): SearchParams {
  const params: Record<string, unknown> = {};
  for (const [filterKey, filterValue] of Object.entries<unknown>(filters)) {
    if (!isItemFilter(filterKey)) params[filterKey] = filterValue;
    else if (Array.isArray(filterValue)) params[filterKey] = filterValue.map(itemConverters[filterKey]);
  }
  return params;
}

export const setDefaultGetDoctorsParams = (params: SearchParams): SearchParams => ({
  ...params,
  limit: params.limit || DEFAULT_FILTER.limit,
});
