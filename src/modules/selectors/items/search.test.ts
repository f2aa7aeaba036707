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
])('a search for "%s" leaves %j', (text, left) => {
  expect(searchRows(rows, text, [])).toEqual(left);
});

const search = (text: string) => rankCities(cities, text, ['region', 'name', 'province']).map(({ name }) => name);

it.each([
  ['cebu ', 53],
  ['(ncr)', 17],
  ['piñas', 1],
  ['san  jose', 218],
  ['Lapu-Lapu', 1],
  ['IV-A', 142],
  [' ', 1634],
])('a search for "%s" finds %i cities', (text, count) => {
  expect(search(text)).toHaveLength(count);
});

it('puts the cities with all the words first', () => {
  const found = search('san jose');
  expect(found.slice(0, 14).filter((name) => name.includes('Jose'))).toHaveLength(14);
  expect(found[14]).toBe('City Of San Juan');
});
