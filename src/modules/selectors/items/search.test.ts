import { PhilippineCitiesAndMunicipalities as cities } from '../cities/cities';
import { rankCities } from '../cities/rankCities';
import { searchRows } from './search';

const rows = ['San Pablo', 'Jose City', 'Jose Town', 'Manila (NCR)', 'Las Piñas', ''];

it.each([
  ['san jose city', ['San Pablo', 'Jose City']],
  [' SAN  ', ['San Pablo']],
  ['(ncr)', ['Manila (NCR)']],
  ['pinas', ['Las Piñas']],
  ['Piñas', ['Las Piñas']],
  [' ', rows.slice(0, -1)],
])('finds the rows for the search text "%s": %j', (searchText, expectedRows) => {
  expect(searchRows(rows, searchText, [])).toEqual(expectedRows);
});

function searchCityNames(searchText: string) {
  const matchingCities = rankCities(cities, searchText, ['region', 'name', 'province']);
  return matchingCities.map(({ name }) => name);
}

it.each([
  ['cebu ', 53],
  ['(ncr)', 17],
  ['piñas', 1],
  ['san  jose', 218],
  ['Lapu-Lapu', 1],
  ['IV-A', 142],
  [' ', 1634],
])('finds the cities for the search text "%s": %i', (searchText, cityCount) => {
  expect(searchCityNames(searchText)).toHaveLength(cityCount);
});

it('lists the cities that contain all search words first', () => {
  const cityNames = searchCityNames('san jose');
  expect(cityNames.slice(0, 14).filter((name) => name.includes('Jose'))).toHaveLength(14);
  expect(cityNames[14]).toBe('City Of San Juan');
});
