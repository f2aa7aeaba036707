/** The names of the doctor search filters in analytics. */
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

type FilterName = keyof typeof SearchEventParamKeys;

export type SearchFilters = { [Name in FilterName]?: unknown };

/** Returns the parameters of the analytics event for a search. Contains only the filters that are set. */
export function buildSearchParams(filters: SearchFilters): Record<string, unknown> {
  const parameters = Object.entries(SearchEventParamKeys).map(([filterName, parameterName]) => {
    const value = toParameterValue(filters[filterName as FilterName]);
    return [parameterName, value] as const;
  });
  return Object.fromEntries(parameters.filter(([, value]) => value != null && value !== '' && value !== 0));
}

const toParameterValue = (filter: unknown) => (Array.isArray(filter) ? filter.map(getOptionName).join(', ') : filter);

/** An option of a filter is an object with a name, or the name itself. */
const getOptionName = (option: unknown) =>
  typeof option === 'object' && option ? (option as { name?: string }).name : option;
