import { sandbox } from '@test/sandbox';
import { waitFor } from '@testing-library/react';

import { getFirebaseToken, refreshFCMToken } from './deviceToken';

const getToken = () => getFirebaseToken('ACCOUNT_LEVEL', 'none');
const getPermissionEvents = async () => {
  const events = await sandbox.get<{ name: string; parameters?: object }[]>('/insight');
  return events.filter(({ name }) => name.startsWith('NO_'));
};

it('gets a new token after a refresh, even if the deletion failed at first', async () => {
  const firstToken = await getToken();
  expect(await getToken()).toBe(firstToken);
  await refreshFCMToken();
  const secondToken = await getToken();
  expect(secondToken).not.toBe(firstToken);

  await sandbox.addFault({ host: 'insight', path: '/phone/', method: 'DELETE', status: 503 });
  await refreshFCMToken();
  expect(await getToken()).not.toBe(secondToken);
});

it('returns no token until the previous one is deleted', async () => {
  await getToken();
  await sandbox.addFault({ host: 'insight', path: '/phone/', method: 'DELETE', status: 503, times: 2 });
  await refreshFCMToken();
  expect(await getToken()).toBe('none');
  expect(await getToken()).toMatch(/^push-token/);
});

it('returns the fallback and logs the reason if notifications are not allowed', async () => {
  await sandbox.post('/push/permission', { status: 0 });
  expect(await getToken()).toBe('none');
  await sandbox.post('/push/permission', { status: 1 });
  await waitFor(async () =>
    expect(JSON.stringify(await getPermissionEvents())).toContain('"overall":"_ACCOUNT_LEVEL__0"'),
  );
});
