import { control } from '@test/control';
import { signIn } from '@test/signIn';
import { waitFor } from '@testing-library/react-native';

import { longTimeout, openApp } from './onAPhone';

it('finds its live connection with a server of either version', async () => {
  await control.post('/socket/older');
  const { token } = (await signIn()).records.own;
  const joins = () => waitFor(async () => expect(await control.get('/socket/joined')).toContain(token), longTimeout);
  await openApp();
  await joins();
  await control.delete('/socket/older');
  await joins();
});
