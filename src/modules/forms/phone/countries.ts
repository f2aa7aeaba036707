import { createTextFilter, normalizeText } from '@/core/text';

import { countryNames } from './countryNames';
import { getCallingCode } from './phoneNumbers';

export type Country = {
  countryCode: string;
  name: string;
  /** The official name and other names, separated by commas. For a country with only one name, this is `name`. */
  otherNames: string;
  callingCode: string;
};

/**
 * Compares names alphabetically. `localeCompare` would be slow on a phone, because it looks up the language in each
 * call.
 */
const { compare: compareNames } = new Intl.Collator('en');

export function getSortedCountriesData(): Country[] {
  const countries = countryNames.trim().split('\n').map(parseCountry);
  return countries.sort((a, b) => compareNames(a.name, b.name));
}

/** Parses a line such as "AE United Arab Emirates, UAE". */
function parseCountry(line: string): Country {
  const countryCode = line.slice(0, 2);
  const [name = '', ...remainingNames] = line.slice(3).split(', ');
  const otherNames = remainingNames.join(', ') || name;
  return { countryCode, name, otherNames, callingCode: getCallingCode(countryCode) };
}

/** Whether one of the country's names or the country code equals the text. */
function hasNameOrCode({ name, otherNames, countryCode }: Country, normalizedText: string): boolean {
  const namesAndCode = [name, countryCode, ...otherNames.split(', ')];
  return namesAndCode.some((nameOrCode) => normalizeText(nameOrCode) === normalizedText);
}

/**
 * Finds countries by a part of their names, of their country code or of their calling code. If one of the names or the
 * country code equals the search text, the country comes first: "UK" finds the United Kingdom before Ukraine.
 */
export function findCountries(countries: readonly Country[], searchText: string): Country[] {
  const matchesSearch = createTextFilter(searchText);
  const foundCountries = countries.filter(({ name, otherNames, countryCode, callingCode }) =>
    matchesSearch(`${name}${otherNames}${countryCode}+${callingCode}`),
  );

  const normalizedSearchText = normalizeText(searchText);
  const exactMatches = foundCountries.filter((country) => hasNameOrCode(country, normalizedSearchText));
  const otherMatches = foundCountries.filter((country) => !exactMatches.includes(country));
  return [...exactMatches, ...otherMatches];
}
