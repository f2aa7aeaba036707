/*
 * Gives the sandbox's store a version and checks that only the first two parts count, compared as
 * numbers: 9.2.0 is older than 9.15, although "2" sorts after "1" as text.
 */
import { sandbox } from '@test/sandbox';

import { checkStore } from './storeListing';

it.each([
  { version: '9.15.1', isNeeded: false },
  { version: '9.15.9', isNeeded: false },
  { version: '9.16.0', isNeeded: true },
  { version: '10.0', isNeeded: true },
  { version: '9.2.0', isNeeded: false },
])('with version $version in the store, an update is needed: $isNeeded', async ({ version, isNeeded }) => {
  await sandbox.post('/store', { version });
  expect(await checkStore()).toEqual({ isNeeded });
});

it('rejects if the response of the store contains no version', async () => {
  // With status 200 the request itself succeeds, so the rejection comes from the version search.
  await sandbox.addFault({ host: 'site', path: '/store/apps/details', status: 200, body: {} });
  await expect(checkStore()).rejects.toThrow('The store tells no version');
});
