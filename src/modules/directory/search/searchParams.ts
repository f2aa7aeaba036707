import { DEFAULT_FILTER } from '../filters';
import type { BookingFilters, ItemFilterKey, ReferenceItem, SearchParams } from '../types';

export const getItemName = (item: ReferenceItem | string): string =>
  typeof item === 'string' ? item : (item.name ?? '');

const sentAs: Record<ItemFilterKey, (item: ReferenceItem) => string> = {
  serviceIds: ({ id }) => String(id ?? ''),
  specializations: getItemName,
  locations: getItemName,
  hmos: getItemName,
  hospitals: getItemName,
};

export const convertFiltersToParams = (filters: BookingFilters = {}): SearchParams =>
  Object.fromEntries(
    Object.entries(filters).flatMap(([key, value]): [string, unknown][] => {
      if (!Object.hasOwn(sentAs, key)) return [[key, value]];
      return Array.isArray(value) ? [[key, (value as ReferenceItem[]).map(sentAs[key as ItemFilterKey])]] : [];
    }),
  );

export const setDefaultGetDoctorsParams = (params: SearchParams): SearchParams => ({
  ...params,
  limit: params.limit || DEFAULT_FILTER.limit,
});
