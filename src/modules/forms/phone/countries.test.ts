import { getCountries } from 'libphonenumber-js/max';

import { findCountries, getSortedCountriesData } from './countries';

const countries = getSortedCountriesData();
const findCountryCodes = (searchText: string) =>
  findCountries(countries, searchText).map(({ countryCode }) => countryCode);

it('contains exactly the countries that the phone number library supports', () => {
  expect(countries.map(({ countryCode }) => countryCode).sort()).toEqual(getCountries().sort());
  expect(countries.find(({ countryCode }) => countryCode === 'PH')).toEqual({
    countryCode: 'PH',
    name: 'Philippines',
    otherNames: 'Republic of the Philippines',
    callingCode: '63',
  });
});

it.each([
  ['filip', []],
  ['PHILIPP', ['PH']],
  ['+63', ['PH']],
  ['reunion', ['RE']],
  ['curaçao', ['CW']],
  ['USA', ['US']],
  ['uk', ['GB', 'UA']],
  ['uae', ['AE']],
  ['KSA', ['SA']],
  ['hellenic nippon', ['GR']],
  ['singa denm', ['DK', 'SG']],
  ['(keeling', ['CC']],
])('for the search text %j, finds %j', (searchText, countryCodes) => {
  expect(findCountryCodes(searchText)).toEqual(countryCodes);
});

it('finds all countries if the search text only contains spaces', () => {
  expect(findCountryCodes('  ')).toHaveLength(countries.length);
});
