import { createTextFilter } from '@/core/text';

type City = Record<string, unknown> | string | null | undefined;

/** Creates a filter for cities that match a typed text. @unused */
export function filterCityList(searchText: string, fields = ['region', 'name', 'province']) {
  const matchesSearch = createTextFilter(searchText);
  return (city: City): boolean => {
    if (!city) return false;
    if (typeof city === 'string') return matchesSearch(city);
    const searchableText = fields.map((field) => city[field] ?? '').join('');
    return matchesSearch(searchableText);
  };
}
