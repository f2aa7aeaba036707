import { folded } from '@/core/text';

type City = Record<string, unknown> | string | null | undefined;

/** A test for the cities that fit what was typed: its first word, or else all that follows. @unused */
export function filterCityList(typed: string, fields = ['region', 'name', 'province']) {
  const [, first = '', rest = ''] = /^(\S*)\s?(.*)$/s.exec(folded(typed.trim())) ?? [];
  const wanted = rest ? [first, rest] : [first];
  return (city: City): boolean => {
    if (!city) return false;
    const text = folded(typeof city === 'string' ? city : fields.map((field) => city[field] ?? '').join(''));
    return wanted.some((part) => text.includes(part));
  };
}
