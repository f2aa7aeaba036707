import { searchFor } from '@/core/text';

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

/** Finds a country by a part of its names, its code or its calling code; of two words, either will do. */
export const filterCountry = ({ name, officialName, countryCode, callingCode }: Country, search: string): boolean =>
  searchFor(search)(`${name}${officialName}${countryCode}+${callingCode}`);
