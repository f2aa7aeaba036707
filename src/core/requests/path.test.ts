import { allowEmpty, convertToParams, path, query, withQuery } from './path';

it('encodes every value of a path', () => {
  expect(path`/token/${'../update?a=1#b'}/notes/${7}`).toBe('/token/..%2Fupdate%3Fa%3D1%23b/notes/7');
});

it.each(['', '.', '..', undefined as never])('refuses %j as a part', (part) => {
  expect(() => path`/register/${part}`).toThrow('part of an address');
});

it('leaves a part empty only where that is meant', () => {
  expect(path`/register/${allowEmpty(undefined)}`).toBe('/register/');
  expect(path`/register/${allowEmpty('a b')}`).toBe('/register/a%20b');
  expect(() => path`/register/${allowEmpty('..')}`).toThrow('part of an address');
});

it.each([
  [{}, ''],
  [{ a: undefined, b: null }, ''],
  [{ name: 'Ñ & co', page: 0, all: false, id: ['x', 'y'] }, '?name=%C3%91%20%26%20co&page=0&all=false&id=x&id=y'],
])('builds a query of %j', (values, text) => {
  expect(query(values)).toBe(text);
});

it.each<[Parameters<typeof convertToParams>, string]>([
  [[], ''],
  [[{ offset: 0 }], '?'],
  [[{ usertag: 'abc', page: 2, name: '', tags: ['x', '', 3, 'y:z'] }], '?usertag=abc&page=2&tags=x&tags=y%3Az&'],
  [[{ page: 2 }, true], '&page=2&'],
])('builds a query that can go on of %j', (given, text) => {
  expect(convertToParams(...given)).toBe(text);
});

it.each([
  ['https://a.ph/x', 'https://a.ph/x?b=2'],
  ['https://a.ph/x?a=1', 'https://a.ph/x?a=1&b=2'],
  ['https://a.ph/x#top?', 'https://a.ph/x?b=2#top?'],
])('adds to the query of %s', (address, longer) => {
  expect(withQuery(address, { b: 2 })).toBe(longer);
});
