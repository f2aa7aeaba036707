import { sandbox } from '@test/sandbox';

import { getLatestVersion } from './versionCheck';

it('returns the result of a check, and does not check again within two minutes unless forced', async () => {
  await sandbox.post('/version', { version: 20250732 });
  expect(await getLatestVersion()).toMatchObject({ state: 'OUTDATED', data: { version: 20250732 } });
  expect(await getLatestVersion()).toBeUndefined();
  expect(await getLatestVersion(true)).toMatchObject({ state: 'OK' });
  await sandbox.addFault({ path: '/api/version', status: 503 });
  expect(await getLatestVersion(true)).toMatchObject({ state: 'UNKNOWN' });
});
