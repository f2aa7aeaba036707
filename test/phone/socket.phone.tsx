import { control } from '@test/control';
import { signIn } from '@test/signIn';
import { waitFor } from '@testing-library/react-native';

import { longTimeout, openApp } from './phoneApp';

it('connects its socket to a server with the old or the new protocol version', async () => {
  await control.post('/socket/older');
  const { token } = (await signIn()).records.own;
  const waitForConnection = () =>
    waitFor(async () => expect(await control.get('/socket/joined')).toContain(token), longTimeout);
  await openApp();
  await waitForConnection();
  await control.delete('/socket/older');
  await waitForConnection();
});
