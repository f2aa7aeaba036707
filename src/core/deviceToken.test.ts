import { control } from '@test/control';
import { waitFor } from '@testing-library/react';

import { getFirebaseToken, refreshFCMToken } from './deviceToken';

const token = () => getFirebaseToken('ACCOUNT_LEVEL', 'none');
const events = async () =>
  (await control.get<{ name: string; parameters?: object }[]>('/insight')).filter(({ name }) => name.startsWith('NO_'));

it('gives up its address at once, or before it is next asked for', async () => {
  const first = await token();
  expect(await token()).toBe(first);
  await refreshFCMToken();
  const second = await token();
  expect(second).not.toBe(first);

  await control.fault({ host: 'insight', path: '/phone/', method: 'DELETE', status: 503 });
  await refreshFCMToken();
  expect(await token()).not.toBe(second);
});

it('never gives an address that it could not let go of', async () => {
  await token();
  await control.fault({ host: 'insight', path: '/phone/', method: 'DELETE', status: 503, times: 2 });
  await refreshFCMToken();
  expect(await token()).toBe('none');
  expect(await token()).toMatch(/^push-token/);
});

it('gives the fallback and reports why while messages are not allowed', async () => {
  await control.post('/push/permission', { status: 0 });
  expect(await token()).toBe('none');
  await control.post('/push/permission', { status: 1 });
  await waitFor(async () => expect(JSON.stringify(await events())).toContain('"overall":"_ACCOUNT_LEVEL__0"'));
});
