import { escapeRegExp } from '@/core/text';

import { countryNames } from './countryNames';
import { callingCodeOf } from './phoneNumbers';

export type Country = { countryCode: string; name: string; officialName: string; callingCode: string };

/** Made once: `localeCompare` looks the language up at each call, which is slow on a phone. */
const { compare } = new Intl.Collator('en');

/** Every country whose numbers can be chosen, by name. */
export const getSortedCountriesData = (): Country[] =>
  countryNames
    .trim()
    .split('\n')
    .map(readCountry)
    .sort((a, b) => compare(a.name, b.name));

function readCountry(line: string): Country {
  const countryCode = line.slice(0, 2);
  const [name = '', ...official] = line.slice(3).split(', ');
  const officialName = official.join(', ') || name;
  return { countryCode, name, officialName, callingCode: callingCodeOf(countryCode) };
}

const withoutAccents = (text: string) => text.normalize('NFD').replace(/[\u0300-\u036f]/g, '');

/** Finds a country by a part of its names, its code or its calling code; of two words, either will do. */
export function filterCountry({ name, officialName, countryCode, callingCode }: Country, search: string): boolean {
  const pattern = escapeRegExp(withoutAccents(search.trim())).replace(' ', '|');
  return new RegExp(pattern, 'i').test(`${withoutAccents(name + officialName)}${countryCode}+${callingCode}`);
}
