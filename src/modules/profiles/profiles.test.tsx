import { control } from '@test/control';
import { showsRoute } from '@test/openApp';
import { openScreen } from '@test/openScreen';
import { signIn } from '@test/signIn';
import { screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { profileRoutes, ScreenNames } from './routes';

const press = async (name: string | RegExp) => userEvent.click(await screen.findByRole('button', { name }));

it('removes a record that the patient doesn’t know, also at the second try, and closes the empty list', async () => {
  const { token } = (await signIn()).records.waiting;
  openScreen(profileRoutes.signedIn ?? [], ScreenNames.MyProfiles);
  await press('You have 1 unverified profile');
  await press(/\*\*\*\*\*/);
  await showsRoute(ScreenNames.VerifyProfileForm);
  await control.fault({ path: `/api/patient/account/unverifiedtokens/${token}`, status: 'drop' });
  await userEvent.click(screen.getByRole('link', { name: 'Remove it' }));
  expect(await screen.findByRole('alert')).toHaveTextContent('Please check your internet connection');

  await userEvent.click(screen.getByRole('link', { name: 'Remove it' }));
  await showsRoute(ScreenNames.MyProfiles);
});
