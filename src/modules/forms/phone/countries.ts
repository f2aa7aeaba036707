import { createTextFilter, normalizeText } from '@/core/text';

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

/**
 * Finds countries by a part of their names, their code or their calling code; of two words, either will do. One that is
 * called just that comes first: "UK" also finds Ukraine.
 */
export function findCountries(countries: readonly Country[], search: string): Country[] {
  const fits = createTextFilter(search);
  const isCalledSo = ({ name, officialName, countryCode }: Country) =>
    [name, countryCode, ...officialName.split(', ')].some((one) => normalizeText(one) === normalizeText(search));
  return countries
    .filter(({ name, officialName, countryCode, callingCode }) =>
      fits(`${name}${officialName}${countryCode}+${callingCode}`),
    )
    .sort((a, b) => Number(isCalledSo(b)) - Number(isCalledSo(a)));
}
