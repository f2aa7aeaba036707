import { getExpiryValue } from './expiry';
import { Files, filesReducer } from './slice';

it.each([
  ['?X-Amz-Date=20240101T000000Z&X-Amz-Expires=600', Date.UTC(2024, 0, 1) / 1000 + 590],
  ['?X-Amz-Expires=600', 0],
  ['?a=1&Expires=1700000000', 1700000000],
  ['?Expires=soon', 0],
  ['', 0],
])('returns the expiry of a URL with the query "%s"', (query, expiry) => {
  expect(getExpiryValue(`https://files.example/a.pdf${query}`)).toBe(expiry);
});

it('keeps the lists of other channels, and the cached fields that a newer file lacks', () => {
  const state = [
    Files.addList({ type: 'session', data: { a: { call: [{ uploadid: '1' }] } } }),
    Files.addCache({ type: 'session', token: 'a', pairvalue: { 2: { uploadid: '2', url: 'signed' } } }),
    Files.addList({ type: 'session', data: { a: { all: [{ uploadid: '2', msg: 'Rx' }] } }, shouldCacheItems: true }),
  ].reduce(filesReducer, filesReducer(undefined, { type: '' }));
  expect(Object.keys(state.session.a ?? {})).toEqual(['call', 'all']);
  expect(state.cache.all).toEqual({ 2: { uploadid: '2', url: 'signed', msg: 'Rx', token: 'a' } });
});

it.each([
  [{ token: 'a', uploadid: '2' }, 11],
  [{ token: 'a', uploadid: '10' }, 12],
  [{ token: 'a' }, 12],
  [{ uploadid: 'new' }, 11],
])('adds %j to the start of the list, unless it has no token or is among the newest files', (newFile, listLength) => {
  const storedFiles = Array.from({ length: 11 }, (_, index) => ({ uploadid: String(index) }));
  const stateBefore = filesReducer(undefined, Files.addList({ type: 'session', data: { a: { all: storedFiles } } }));
  const stateAfter = filesReducer(stateBefore, Files.addToStart(newFile, 'session', 'all'));
  expect(stateAfter.session.a?.all).toHaveLength(listLength);
});
