import { control } from '@test/control';

import { checkStore } from './storeListing';

it.each([
  ['9.15.1', false],
  ['9.15.9', false],
  ['9.16.0', true],
  ['10.0', true],
  ['9.2.0', false],
])('version %s in the store: update needed %s', async (version, isNeeded) => {
  await control.post('/store', { version });
  expect(await checkStore()).toEqual({ isNeeded });
});

it('fails when the store tells no version', async () => {
  await control.fault({ host: 'site', path: '/store/apps/details', status: 200, body: {} });
  await expect(checkStore()).rejects.toThrow('The store tells no version');
});
