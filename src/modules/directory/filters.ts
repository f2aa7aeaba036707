import { toObjectEnum } from '@/core/values';

import type { ReferenceDataIndex } from './constants';
import type { BookingFilters } from './types';

/** What a search for doctors can be narrowed by. */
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

/** Under every other filter: a page holds ten doctors. */
export const DEFAULT_FILTER = { limit: 10, offset: 0 };

const visible = new Set<string>([
  'locations',
  'hospitals',
  'serviceIds',
  'hmos',
  'specializations',
  'date',
  'dayofweek',
  'time',
  'fee',
] satisfies BookingFilterKey[]);

/** What the pills and the filter screen show, so that the patient can take it out again: all that a next search keeps. */
export const visibleFilters = (filters: BookingFilters): BookingFilters =>
  Object.fromEntries(Object.entries(filters).filter(([key]) => visible.has(key)));

/** These have no chip and don't count as filters that the patient has set. */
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

/** The filter that a choice from each list sets. */
export const RefDataToFilterKey: Record<ReferenceDataIndex, BookingFilterKey> = {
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

/** The values of the filter `time`. */
export const TimePeriods = toObjectEnum(['morning', 'noon', 'evening']);

/** Parameters of a search link that stand for a filter of another name. */
export const URLParamsAliases: Record<string, BookingFilterKey> = { services: 'serviceIds' };

/** Such links give these by name; the list tells what each name stands for. */
export const URLParamsToRefDataIndex: Partial<Record<BookingFilterKey, ReferenceDataIndex>> = {
  serviceIds: 'doctor-services',
  hospitals: 'doctor-hospitals',
  hmos: 'doctor-hmos',
  specializations: 'doctor-specializations',
  locations: 'doctor-locations',
};

/** A single value of these becomes a list. */
export const mustBeArray: BookingFilterKey[] = ['time', 'consultationtype', 'campaigns'];
