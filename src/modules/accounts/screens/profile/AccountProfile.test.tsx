import { answerCaptcha } from '@test/answerCaptcha';
import { fetchLastCode } from '@test/api';
import { goTo, openApp, waitForRoute } from '@test/openApp';
import { press } from '@test/press';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { act, fireEvent, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { abortAllRequests } from '@/core/requests/requests';
import { ActionCreators } from '@/core/store/ActionCreators';
import { store } from '@/core/store/store';

import { FetchAccountDetails } from '../../details';
import { ScreenNames } from '../../routeNames';

const accountPath = '/api/patient/account';

const getField = (name: string) => screen.getByRole<HTMLInputElement>('textbox', { name });
const changeField = (name: string, value: string) => fireEvent.change(getField(name), { target: { value } });

/** Removes the previous test's account. Its requests are aborted, so that no late response reaches the store. */
function resetAccount() {
  abortAllRequests();
  act(() => store.dispatch(ActionCreators.System.SystemReset()));
}

async function openProfile(accountDetails?: object) {
  resetAccount();
  const account = await signIn(accountDetails);
  await openApp();
  await goTo(ScreenNames.AccountProfile);
  await screen.findByText('Profile Details');
  return account;
}

it('changes the name, and keeps the typed text during a refresh and after an error', async () => {
  await openProfile({ firstname: 'Liza', birthdate: '1990-07-02' });
  expect(screen.getByText('Jul 2, 1990')).toBeVisible();
  await press('Edit Profile Details');
  changeField('First Name', '');
  await press('Save Changes');
  expect(screen.getByRole('alert')).toHaveTextContent('(This is a required field)');

  changeField('First Name', 'Luz');
  await act(() => FetchAccountDetails());
  await sandbox.addFault({ path: `${accountPath}/update`, status: 'drop' });
  await press('Save Changes');
  expect(await screen.findByRole('alert')).toHaveTextContent(/^Unable to save changes.*internet connection/);
  expect(getField('First Name')).toHaveValue('Luz');

  await sandbox.addFault({ path: accountPath, status: 'drop', times: 9 });
  await press('Save Changes');
  await screen.findByText('Profile Details');
  expect(screen.getByText('Luz')).toBeVisible();
  await sandbox.delete('/faults');
});

it('shows a changed name if it was saved, although the response was lost', async () => {
  await openProfile({ firstname: 'Liza', birthdate: '1990-07-02' });
  await press('Edit Profile Details');
  changeField('First Name', 'Luz');
  await sandbox.addFault({ path: `${accountPath}/update`, status: 'lost' });
  await press('Save Changes');
  await screen.findByText('Profile Details');
  expect(screen.getByText('Luz')).toBeVisible();
});

it('doesn’t close the form while saving, so that the patient sees an error', async () => {
  await openProfile();
  await press('Edit Profile Details');
  changeField('First Name', 'Luz');
  await sandbox.addFault({ path: `${accountPath}/update`, delay: 500, status: 500 });
  await press('Save Changes');
  await screen.findByText('Updating Information');
  await userEvent.keyboard('{Escape}');
  expect(await screen.findByRole('alert')).toHaveTextContent('Unable to save changes');
});

it('discards the changes if the patient closes the form', async () => {
  await openProfile({ firstname: 'Liza' });
  await press('Edit Profile Details');
  changeField('First Name', 'Luz');
  await userEvent.keyboard('{Escape}');
  expect(await screen.findByText('Liza')).toBeVisible();
  await press('Edit Profile Details');
  expect(getField('First Name')).toHaveValue('Liza');
});

it.each([
  {
    contactType: 'mobile number',
    fieldName: 'Mobile Number',
    newContact: '+639175550301',
    takenContact: '+639175550150',
    unchangedMessage: 'This is the same as your current number',
    takenMessage: /mobile number is already taken/,
  },
  {
    contactType: 'email address',
    fieldName: 'Email',
    newContact: 'luz@mail.example',
    takenContact: 'tess.santos@mail.example',
    unchangedMessage: 'This is the same as your current email',
    takenMessage: /email address is already taken/,
  },
])('changes the $contactType after the patient has entered a code', async (testCase) => {
  const { fieldName, newContact, takenContact, unchangedMessage, takenMessage } = testCase;
  await openProfile();
  await press(`Change ${fieldName}`);
  await press('Save Changes');
  expect(await screen.findByRole('alert')).toHaveTextContent(unchangedMessage);

  changeField(fieldName, takenContact);
  await press('Save Changes');
  await answerCaptcha();
  expect(await screen.findByRole('alert')).toHaveTextContent(takenMessage);

  changeField(fieldName, newContact);
  await press('Save Changes');
  await answerCaptcha('cancel');
  await waitForRoute(ScreenNames.AccountProfile);
  expect(screen.queryByRole('alert')).toBeNull();

  await press('Save Changes');
  await answerCaptcha();
  const codeInput = await screen.findByLabelText(`Type the 6-digit code sent to ${newContact}`);
  await sandbox.addFault({ path: accountPath, status: 'drop', times: 9 });
  await userEvent.type(codeInput, await fetchLastCode(newContact));
  await waitForRoute(ScreenNames.AccountProfile);
  expect(screen.getByText(newContact)).toBeVisible();
  await sandbox.delete('/faults');
});

it('lets the patient add a missing email address', async () => {
  await openProfile({ email: '' });
  await press('Add Email');
  expect(getField('Email')).toHaveValue('');
  expect(screen.queryByRole('alert')).toBeNull();
});

it('shows an error if the details can’t be fetched, and still lets the patient sign out', async () => {
  const { accesstoken } = await sandbox.createAccount({ firstname: 'Liza' });
  resetAccount();
  act(() => store.dispatch(ActionCreators.Account.updateAccessToken(accesstoken)));
  // The app retries automatically after an outage, but not after a rejection. So "Try again" stays until it is pressed.
  await sandbox.addFault({ path: accountPath, status: 400, times: 20 });
  await openApp();
  await goTo(ScreenNames.AccountProfile);
  expect(await screen.findByRole('alert')).toHaveTextContent('Your details could not be loaded');
  expect(screen.getByRole('button', { name: 'Logout' })).toBeVisible();
  await sandbox.delete('/faults');
  await press('Try again');
  expect(await screen.findByText('Liza')).toBeVisible();
});

it('signs out without a connection', async () => {
  await openProfile();
  const offlineFault = { status: 'drop', times: 100 } as const;
  await Promise.all([sandbox.addFault(offlineFault), sandbox.addFault({ ...offlineFault, host: 'insight' })]);
  await press('Logout');
  await waitForRoute(ScreenNames.Login);
  expect(store.getState().Account).toMatchObject({ accessToken: '', logoutStatus: 'user' });
  await sandbox.delete('/faults');
});

it('deletes the account after a confirmation, and keeps the patient signed in after a rejection', async () => {
  const { accesstoken } = await openProfile();
  await sandbox.addFault({ path: `${accountPath}/unsubscribe`, status: 200, body: { result: 0 } });
  await press('Delete Tessaline Account');
  changeField('Enter DELETE to continue', 'DELETE');
  await press('Yes, delete');
  await screen.findByText('Please try again later');
  await press('Ok');
  await waitForRoute('Tabbed/Home');
  expect(store.getState().Account.accessToken).toBe(accesstoken);
});
