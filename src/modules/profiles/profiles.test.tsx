import { control } from '@test/control';
import { goTo, openApp, showsRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { press } from '@test/press';
import { signIn } from '@test/signIn';
import { screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { ScreenNames } from './routeNames';

it('removes a record that the patient doesn’t know, also at the second try, and closes the empty list', async () => {
  const { token } = (await signIn({ unverified: true })).records.waiting;
  openRoute(ScreenNames.MyProfiles);
  await press('You have 1 unverified profile');
  await press(/\*\*\*\*\*/);
  await showsRoute(ScreenNames.VerifyProfileForm);
  await control.fault({ path: `/api/patient/account/unverifiedtokens/${token}`, status: 'drop' });
  await userEvent.click(screen.getByRole('link', { name: 'Remove it' }));
  expect(await screen.findByRole('alert')).toHaveTextContent('Please check your internet connection');

  await userEvent.click(screen.getByRole('link', { name: 'Remove it' }));
  await showsRoute(ScreenNames.MyProfiles);
});

it('offers another try when the account’s people didn’t come', async () => {
  await control.fault({ path: '/api/details', status: 'drop', times: 100 });
  await signIn();
  await openApp();
  await goTo(ScreenNames.MyProfiles);
  const retry = await screen.findByRole('button', { name: 'Try again' });
  await control.delete('/faults');
  await userEvent.click(retry);
  expect(await screen.findByRole('heading', { name: 'Liza Reyes' })).toBeVisible();
});
