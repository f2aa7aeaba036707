import { allowEmpty, convertToParams, path, query, withQuery } from './path';

it('encodes the values in a path', () => {
  expect(path`/token/${'../update?a=1#b'}/notes/${7}`).toBe('/token/..%2Fupdate%3Fa%3D1%23b/notes/7');
});

it.each(['', '.', '..', undefined as never])('throws for %j in a path', (value) => {
  expect(() => path`/register/${value}`).toThrow('part of an address');
});

it('accepts an empty value only with allowEmpty', () => {
  expect(path`/register/${allowEmpty(undefined)}`).toBe('/register/');
  expect(path`/register/${allowEmpty('a b')}`).toBe('/register/a%20b');
  expect(() => path`/register/${allowEmpty('..')}`).toThrow('part of an address');
});

it.each([
  [{}, ''],
  [{ a: undefined, b: null }, ''],
  [{ name: 'Ñ & co', page: 0, all: false, id: ['x', 'y'] }, '?name=%C3%91%20%26%20co&page=0&all=false&id=x&id=y'],
])('query turns %j into "%s"', (values, expectedQuery) => {
  expect(query(values)).toBe(expectedQuery);
});

it.each<[Parameters<typeof convertToParams>, string]>([
  [[], ''],
  [[{ offset: 0 }], '?'],
  [[{ usertag: 'abc', page: 2, name: '', tags: ['x', '', 3, 'y:z'] }], '?usertag=abc&page=2&tags=x&tags=y%3Az&'],
  [[{ page: 2 }, true], '&page=2&'],
])('convertToParams turns %j into "%s"', (args, expectedQuery) => {
  expect(convertToParams(...args)).toBe(expectedQuery);
});

it.each([
  ['https://a.ph/x', 'https://a.ph/x?b=2'],
  ['https://a.ph/x?a=1', 'https://a.ph/x?a=1&b=2'],
  ['https://a.ph/x#top?', 'https://a.ph/x?b=2#top?'],
])('withQuery adds a value to %s', (url, expectedURL) => {
  expect(withQuery(url, { b: 2 })).toBe(expectedURL);
});
