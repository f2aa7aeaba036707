import { getCountries } from 'libphonenumber-js/max';

import { findCountries, getSortedCountriesData } from './countries';

const countries = getSortedCountriesData();
const find = (search: string) => findCountries(countries, search).map(({ countryCode }) => countryCode);

it('lists every country whose numbers can be read, by name', () => {
  expect(countries.map(({ countryCode }) => countryCode).sort()).toEqual(getCountries().sort());
  expect(countries.find(({ countryCode }) => countryCode === 'PH')).toEqual({
    countryCode: 'PH',
    name: 'Philippines',
    officialName: 'Republic of the Philippines',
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
])('finds %j', (search, found) => expect(find(search)).toEqual(found));

it('shows all countries for blanks', () => expect(find('  ')).toHaveLength(countries.length));
