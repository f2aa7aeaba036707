import { createTextFilter } from '@/core/text';

type City = Record<string, unknown> | string | null | undefined;

/** A test for the cities that fit what was typed: its first word, or else all that follows. @unused */
export function filterCityList(typed: string, fields = ['region', 'name', 'province']) {
  const fits = createTextFilter(typed);
  return (city: City): boolean =>
    Boolean(city) && fits(typeof city === 'string' ? city : fields.map((field) => city?.[field] ?? '').join(''));
}
