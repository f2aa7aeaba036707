import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { waitFor } from '@testing-library/react-native';

import { longTimeout, openApp } from './phoneApp';

it('connects its socket to a server with the old or the new protocol version', async () => {
  await sandbox.post('/socket/older');
  const { token } = (await signIn()).records.own;
  const waitForConnection = () =>
    waitFor(async () => expect(await sandbox.get('/socket/joined')).toContain(token), longTimeout);
  await openApp();
  await waitForConnection();
  await sandbox.delete('/socket/older');
  await waitForConnection();
});
