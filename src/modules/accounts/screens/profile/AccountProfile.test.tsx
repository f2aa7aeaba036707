import { answerCaptcha } from '@test/answerCaptcha';
import { lastCode } from '@test/api';
import { control } from '@test/control';
import { goTo, openApp, waitForRoute } from '@test/openApp';
import { press } from '@test/press';
import { signIn } from '@test/signIn';
import { act, fireEvent, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { ActionCreators } from '@/core/store/ActionCreators';
import { store } from '@/core/store/store';

import { FetchAccountDetails } from '../../details';
import { ScreenNames } from '../../routeNames';

const account = '/api/patient/account';

const field = (name: string) => screen.getByRole<HTMLInputElement>('textbox', { name });
const write = (name: string, value: string) => fireEvent.change(field(name), { target: { value } });

async function open(details?: object) {
  act(() => store.dispatch(ActionCreators.System.SystemReset()));
  const known = await signIn(details);
  await openApp();
  await goTo(ScreenNames.AccountProfile);
  await screen.findByText('Profile Details');
  return known;
}

it('changes names, and keeps what is typed through a refresh and a failure', async () => {
  await open({ firstname: 'Liza', birthdate: '1990-07-02' });
  expect(screen.getByText('Jul 2, 1990')).toBeVisible();
  await press('Edit Profile Details');
  write('First Name', '');
  await press('Save Changes');
  expect(screen.getByRole('alert')).toHaveTextContent('(This is a required field)');

  write('First Name', 'Luz');
  await act(() => FetchAccountDetails());
  await control.fault({ path: `${account}/update`, status: 'drop' });
  await press('Save Changes');
  expect(await screen.findByRole('alert')).toHaveTextContent(/^Unable to save changes.*internet connection/);
  expect(field('First Name')).toHaveValue('Luz');

  await control.fault({ path: account, status: 'drop', times: 9 });
  await press('Save Changes');
  await screen.findByText('Profile Details');
  expect(screen.getByText('Luz')).toBeVisible();
  await control.delete('/faults');
});

it('takes changed names for saved although the answer was lost', async () => {
  await open({ firstname: 'Liza', birthdate: '1990-07-02' });
  await press('Edit Profile Details');
  write('First Name', 'Luz');
  await control.fault({ path: `${account}/update`, status: 'lost' });
  await press('Save Changes');
  await screen.findByText('Profile Details');
  expect(screen.getByText('Luz')).toBeVisible();
});

it('stays until a save has ended, and tells when it failed', async () => {
  await open();
  await press('Edit Profile Details');
  write('First Name', 'Luz');
  await control.fault({ path: `${account}/update`, delay: 500, status: 500 });
  await press('Save Changes');
  await screen.findByText('Updating Information');
  await userEvent.keyboard('{Escape}');
  expect(await screen.findByRole('alert')).toHaveTextContent('Unable to save changes');
});

it('leaves an edit without a change', async () => {
  await open({ firstname: 'Liza' });
  await press('Edit Profile Details');
  write('First Name', 'Luz');
  await userEvent.keyboard('{Escape}');
  expect(await screen.findByText('Liza')).toBeVisible();
  await press('Edit Profile Details');
  expect(field('First Name')).toHaveValue('Liza');
});

const taken = { mobile: '+639175550150', email: 'tess.santos@mail.example' };

it.each([
  [
    'mobile',
    'Mobile Number',
    '+639175550301',
    'This is the same as your current number',
    /mobile number is already taken/,
  ],
  ['email', 'Email', 'luz@mail.example', 'This is the same as your current email', /email address is already taken/],
] as const)('changes the %s once a code has proved it', async (kind, name, value, unchanged, isTaken) => {
  await open();
  await press(`Change ${name}`);
  await press('Save Changes');
  expect(await screen.findByRole('alert')).toHaveTextContent(unchanged);

  write(name, taken[kind]);
  await press('Save Changes');
  await answerCaptcha();
  expect(await screen.findByRole('alert')).toHaveTextContent(isTaken);

  write(name, value);
  await press('Save Changes');
  await answerCaptcha('cancel');
  await waitForRoute(ScreenNames.AccountProfile);
  expect(screen.queryByRole('alert')).toBeNull();

  await press('Save Changes');
  await answerCaptcha();
  const code = await screen.findByLabelText(`Type the 6-digit code sent to ${value}`);
  await control.fault({ path: account, status: 'drop', times: 9 });
  await userEvent.type(code, await lastCode(value));
  await waitForRoute(ScreenNames.AccountProfile);
  expect(screen.getByText(value)).toBeVisible();
  await control.delete('/faults');
});

it('offers to add an address where there is none', async () => {
  await open({ email: '' });
  await press('Add Email');
  expect(field('Email')).toHaveValue('');
  expect(screen.queryByRole('alert')).toBeNull();
});

it('tells when nothing is known of the account yet, and lets the patient leave all the same', async () => {
  const { accesstoken } = await control.newAccount({ firstname: 'Liza' });
  act(() => {
    store.dispatch(ActionCreators.System.SystemReset());
    store.dispatch(ActionCreators.Account.updateAccessToken(accesstoken));
  });
  // The app retries after an outage, but not after a refusal: "Try again" stays until it is pressed.
  await control.fault({ path: account, status: 400, times: 20 });
  await openApp();
  await goTo(ScreenNames.AccountProfile);
  expect(await screen.findByRole('alert')).toHaveTextContent('Your details could not be loaded');
  expect(screen.getByRole('button', { name: 'Logout' })).toBeVisible();
  await control.delete('/faults');
  await press('Try again');
  expect(await screen.findByText('Liza')).toBeVisible();
});

it('signs out without a connection', async () => {
  await open();
  const offline = { status: 'drop', times: 100 } as const;
  await Promise.all([control.fault(offline), control.fault({ ...offline, host: 'insight' })]);
  await press('Logout');
  await waitForRoute(ScreenNames.Login);
  expect(store.getState().Account).toMatchObject({ accessToken: '', logoutStatus: 'user' });
  await control.delete('/faults');
});

it('asks for the word before it deletes the account; a refusal leaves the patient signed in', async () => {
  const { accesstoken } = await open();
  await control.fault({ path: `${account}/unsubscribe`, status: 200, body: { result: 0 } });
  await press('Delete Tessaline Account');
  write('Enter DELETE to continue', 'DELETE');
  await press('Yes, delete');
  await screen.findByText('Please try again later');
  await press('Ok');
  await waitForRoute('Tabbed/Home');
  expect(store.getState().Account.accessToken).toBe(accesstoken);
});
