import { toObjectEnum } from '@/core/values';

import type { ReferenceListId } from './constants';
import type { BookingFilters } from './types';

/** All filters of the doctor search. */
export const BookingFilterKeys = toObjectEnum([
  'groupusertag',
  'usertag',
  'name',
  'date',
  'dayofweek',
  'specializations',
  'locations',
  'hmos',
  'hospitals',
  'gender',
  'time',
  'consultationtype',
  'fee',
  'limit',
  'offset',
  'societies',
  'serviceIds',
  'campaigns',
  'OnDemandCampaignId',
  'seed',
  'bannerId',
  'userTagList',
]);

export type BookingFilterKey = keyof typeof BookingFilterKeys;

/** The filters of every new search: the first page, with ten doctors. */
export const DEFAULT_FILTER = { limit: 10, offset: 0 };

const visibleFilterKeys: string[] = [
  'locations',
  'hospitals',
  'serviceIds',
  'hmos',
  'specializations',
  'date',
  'dayofweek',
  'time',
  'fee',
] satisfies BookingFilterKey[];

/**
 * Returns the filters that the patient can see and remove on the results screen or the filter screen. A new search only
 * keeps these filters.
 */
export const getVisibleFilters = (filters: BookingFilters): BookingFilters =>
  Object.fromEntries(Object.entries(filters).filter(([key]) => visibleFilterKeys.includes(key)));

/** The filters that are not included in the number of active filters, and that have no chip. */
export const FiltersExcludedFromCount: BookingFilterKey[] = [
  'limit',
  'offset',
  'name',
  'dayofweek',
  'usertag',
  'campaigns',
  'consultationtype',
  'specializations',
  'OnDemandCampaignId',
  'hmos',
];

/** The search filter that contains the selected items of each reference list. */
export const RefDataToFilterKey: Record<ReferenceListId, BookingFilterKey> = {
  'doctor-services': 'serviceIds',
  'doctor-hospitals': 'hospitals',
  'doctor-hmos': 'hmos',
  'doctor-specialization-categories': 'specializations',
  'doctor-specializations': 'specializations',
  'doctor-locations': 'locations',
  'doctor-societies': 'societies',
  'doctor-name': 'name',
  'doctor-conditions': 'specializations',
};

/** The values of the `time` filter. */
export const TimePeriods = toObjectEnum(['morning', 'noon', 'evening']);

/** Parameters of search links whose name differs from the name of the filter. */
export const URLParamsAliases: Record<string, BookingFilterKey> = { services: 'serviceIds' };

/** For these filters, search links contain names. The reference list has the complete item for each name. */
export const URLParamsToRefDataIndex: Partial<Record<BookingFilterKey, ReferenceListId>> = {
  serviceIds: 'doctor-services',
  hospitals: 'doctor-hospitals',
  hmos: 'doctor-hmos',
  specializations: 'doctor-specializations',
  locations: 'doctor-locations',
};

/** In a search link, these filters can have a single value. The search needs a list. */
export const mustBeArray: BookingFilterKey[] = ['time', 'consultationtype', 'campaigns'];
