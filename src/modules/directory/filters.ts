import { toObjectEnum } from '@/core/values';

import type { ReferenceListId } from './constants';
import type { BookingFilters, ItemFilterKey } from './types';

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

/** Returns the filters that the patient can see and remove. */
export const omitHiddenFilters = (filters: BookingFilters): BookingFilters =>
  Object.fromEntries(Object.entries(filters).filter(([key]) => visibleFilterKeys.includes(key)));

/**
 * The filters that `getFiltersCount` ignores. On the results screen, this count highlights the button "More filters".
 * `specializations` and `hmos` have their own buttons there.
 */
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

/** For each reference list, the search filter that contains the selected items of this list. */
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

/** Search links have other names for some filters. The keys are the names in links. */
export const URLParamsAliases: Record<string, BookingFilterKey> = { services: 'serviceIds' };

/** For each filter with items, such as hospitals, the id of the reference list that contains all its items. */
export const URLParamsToRefDataIndex = {
  serviceIds: 'doctor-services',
  hospitals: 'doctor-hospitals',
  hmos: 'doctor-hmos',
  specializations: 'doctor-specializations',
  locations: 'doctor-locations',
} as const satisfies Record<ItemFilterKey, ReferenceListId>;

/** The search needs a list of values for these filters, but a search link can contain a single value. */
export const mustBeArray: BookingFilterKey[] = ['time', 'consultationtype', 'campaigns'];
