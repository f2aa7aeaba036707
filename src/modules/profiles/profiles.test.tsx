import { goTo, openApp, waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { press } from '@test/press';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { ScreenNames } from './routeNames';

it('marks a missing field, and can retry to remove a patient record', async () => {
  const { records } = await signIn({ unverified: true });
  const { token } = records.waiting;
  openRoute(ScreenNames.MyProfiles);
  await press('You have 1 unverified profile');
  await press(/\*\*\*\*\*/);
  await waitForRoute(ScreenNames.VerifyProfileForm);
  await userEvent.type(screen.getByRole('textbox', { name: 'Last Name' }), 'Reyes');
  await press('Verify');
  expect(await screen.findByRole('alert')).toHaveTextContent('This is a required field');
  await sandbox.addFault({ path: `/api/patient/account/unverifiedtokens/${token}`, status: 'drop' });
  await userEvent.click(screen.getByRole('link', { name: 'Remove it' }));
  await screen.findByText(/Please check your internet connection/);

  await userEvent.click(screen.getByRole('link', { name: 'Remove it' }));
  await waitForRoute(ScreenNames.MyProfiles);
});

it('offers to retry if the profiles could not be loaded', async () => {
  await sandbox.addFault({ path: '/api/details', status: 'drop', times: 100 });
  await signIn();
  await openApp();
  await goTo(ScreenNames.MyProfiles);
  const retryButton = await screen.findByRole('button', { name: 'Try again' });
  await sandbox.delete('/faults');
  await userEvent.click(retryButton);
  expect(await screen.findByRole('heading', { name: 'Liza Reyes' })).toBeVisible();
});
