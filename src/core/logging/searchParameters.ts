/** The filters of a doctor search and how analytics call them. */
const SearchEventParamKeys = {
  name: 'search_term',
  specializations: 'search_filter_specialization',
  hmos: 'search_filter_hmo',
  locations: 'search_filter_location',
  hospitals: 'search_filter_hospital',
  serviceIds: 'search_filter_service',
  date: 'search_filter_date',
  dayofweek: 'search_filter_dayOfWeek',
  time: 'search_filter_time',
  fee: 'search_filter_fee',
};

export type SearchFilters = { [Filter in keyof typeof SearchEventParamKeys]?: unknown };

/** The filters that are set, for the analytics event of a search. */
export const buildSearchParams = (filters: SearchFilters): Record<string, unknown> =>
  Object.fromEntries(
    Object.entries(SearchEventParamKeys)
      .map(([filter, parameter]) => [parameter, inWords(filters[filter as keyof SearchFilters])] as const)
      .filter(([, value]) => value != null && value !== '' && value !== 0),
  );

const inWords = (value: unknown) => (Array.isArray(value) ? value.map(nameOf).join(', ') : value);

const nameOf = (entry: unknown) => (typeof entry === 'object' && entry ? (entry as { name?: string }).name : entry);
