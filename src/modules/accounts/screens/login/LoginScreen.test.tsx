import { answerCaptcha } from '@test/answerCaptcha';
import { lastCode } from '@test/api';
import { installFakeClock } from '@test/clock';
import { control } from '@test/control';
import { openScreen } from '@test/openScreen';
import { press } from '@test/press';
import { act, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { settings } from '@/core/config';
import { navigationRef } from '@/core/navigation/references';
import { store } from '@/core/store/store';
import { modalRoutes } from '@/modules/modals/routes';

import { ScreenNames } from '../../routeNames';
import { accountRoutes } from '../../routes';
import { Account } from '../../slice';

const { signedOut = [], openToAll = [] } = accountRoutes;
const login = '/api/patient/account/login';

const open = () => openScreen([...signedOut, ...openToAll, ...(modalRoutes.modals ?? [])], ScreenNames.Login);
const type = (number: string) => userEvent.type(screen.getByLabelText('Mobile Number'), number);
const route = () => navigationRef.getCurrentRoute();

it('leads a known number to its code, in whichever way it is written', async () => {
  const { mobilenumber } = await control.newAccount();
  open();
  await type(mobilenumber.replace('+63', '0'));
  await press('Continue');
  await answerCaptcha();

  await screen.findByText('Mobile No. Verification');
  expect(route()).toMatchObject({ name: 'OTPScreen', params: { type: 'login', mobilenumber } });
  const { login: codes } = store.getState().Account.codes;
  expect(codes[mobilenumber]).toMatchObject({ result: 1, verifytoken: expect.any(String) });
});

it('takes a number’s first code also after another number was tried, and where the next answer doesn’t name it', async () => {
  const askForCode = async (number: string) => {
    await userEvent.clear(screen.getByLabelText('Mobile Number'));
    await type(number);
    await press('Continue');
    await answerCaptcha();
    await screen.findByText('Mobile No. Verification');
  };
  const { mobilenumber } = await control.newAccount();
  open();
  await askForCode(mobilenumber);
  await press('Back');
  await askForCode((await control.newAccount()).mobilenumber);
  await press('Back');
  await control.fault({ path: login, status: 200, body: { result: -1 } });
  await askForCode(mobilenumber);
  await userEvent.type(screen.getByLabelText(/^Type the 6-digit code/), await lastCode(mobilenumber));
  await screen.findByText('Logging you in...');
});

it('leads an unknown number to registration, also by Enter and once it is complete', async () => {
  open();
  await type('917{Enter}');
  await screen.findByRole('alert');
  await userEvent.keyboard('5550000{Enter}');
  await answerCaptcha();

  await screen.findByText('Account Information');
  expect(route()).toMatchObject({ name: ScreenNames.Register, params: { mobilenumber: '+639175550000' } });
});

it('takes a number from abroad that is typed with a pause after each key', async () => {
  const clock = installFakeClock();
  open();
  const field = screen.getByLabelText('Mobile Number');
  for (const key of '+65 9123 4567') {
    await clock.user.type(field, key);
    await clock.advance(500);
  }
  expect(field).toHaveValue('91234567');
  await clock.user.click(screen.getByRole('button', { name: 'Continue' }));
  await answerCaptcha();
  await screen.findByText('Account Information');
  expect(route()).toMatchObject({ params: { mobilenumber: '+6591234567' } });
});

it.each([
  ['the phone is offline', { status: 'drop' as const }, 'Unknown error occurred.', /internet connection/],
  ['it asked too often', { status: 429 }, 'Unknown error occurred.', /wait a minute/],
  ['the server fails', { status: 500 }, 'Unknown error occurred.', /in a moment/],
  ['the server refuses', { status: 200, body: { result: -9 } }, 'Unknown error occurred.', /in a moment/],
  [
    'any number but the test account gets in without a code',
    { status: 200, body: { result: 5, accesstoken: 'a.b.c' } },
    'Unknown error occurred.',
    /in a moment/,
  ],
])('says so when %s, and keeps the number for another try', async (_, fault, message, advice) => {
  const { mobilenumber } = await control.newAccount();
  await control.fault({ path: login, method: 'POST', ...fault });
  open();
  await type(mobilenumber);
  await press('Continue');
  await answerCaptcha();

  expect(await screen.findByRole('alert')).toHaveTextContent(message);
  expect(screen.getByRole('alert')).toHaveTextContent(advice);
  await press('Try again');
  await answerCaptcha();
  expect(await screen.findByText('Mobile No. Verification')).toBeVisible();
});

it('can be tried again after the captcha was left', async () => {
  await control.delete('/calls');
  open();
  await type('9175550000');
  await press('Continue');
  await answerCaptcha('cancel');
  await press('Continue');

  await screen.findByTitle('Captcha');
  expect(await control.calls(login)).toEqual([]);
});

it.each([
  ['expired', true],
  ['user', false],
])('tells after a sign-out by "%s" whether the session expired: %s', async (reason, isTold) => {
  act(() => void store.dispatch(Account.logout(reason)));
  open();

  expect(screen.queryAllByText('Your session has expired, please log in again.')).toHaveLength(isTold ? 1 : 0);
});

it('lets the test account in without a code, at the test back end', async () => {
  const { mobilenumber, accountid } = await control.newAccount({ needsNoCode: true });
  jest.replaceProperty(settings, 'testMobileNumber', mobilenumber);
  open();
  await type(mobilenumber);
  await press('Continue');
  await answerCaptcha();

  await waitFor(() => expect(store.getState().Account.accountId).toBe(accountid));
  expect(await control.calls(login)).toContainEqual(expect.objectContaining({ host: 'staging' }));
});
