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

/** Faster than `localeCompare`, which looks up the language in each call. */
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

function hasNameOrCode({ name, otherNames, countryCode }: Country, normalizedText: string): boolean {
  const namesAndCode = [name, countryCode, ...otherNames.split(', ')];
  return namesAndCode.some((nameOrCode) => normalizeText(nameOrCode) === normalizedText);
}

/** Exact matches come first: "UK" finds the United Kingdom before Ukraine. */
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
