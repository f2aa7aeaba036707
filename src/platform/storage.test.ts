/*
 * Checks that stores with different names neither read nor clear each other's values, and that
 * opening a name again reaches the same values.
 */
import { openStorage } from './storage';

test('stores with different names have separate keys', () => {
  const flags = openStorage('flags');
  const state = openStorage('state');
  flags.set('a', '1');
  state.set('a', '2');
  state.set('b', '');
  // An empty string is a saved value, unlike a missing key.
  expect([flags.get('a'), state.get('a'), state.get('b'), state.get('c')]).toEqual(['1', '2', '', undefined]);

  state.remove('a');
  expect(state.keys()).toEqual(['b']);
  state.clear();
  expect([state.keys(), flags.keys()]).toEqual([[], ['a']]);
  expect(openStorage('flags').get('a')).toBe('1');
});
