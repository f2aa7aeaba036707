/*
 * Uses the login screen as a patient would, through labels and buttons, with a sandbox as the back
 * end. A typical test creates an account or a fault first, opens the screen, types a number,
 * presses "Continue" and answers the captcha. It then checks the visible text, the current route
 * or the store. Faults must be added before the request that they are meant to hit.
 */
import { answerCaptcha } from '@test/answerCaptcha';
import { fetchLastCode } from '@test/api';
import { installFakeClock } from '@test/clock';
import { openScreen } from '@test/openScreen';
import { press } from '@test/press';
import { sandbox } from '@test/sandbox';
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
const loginPath = '/api/patient/account/login';

/**
 * The flow goes on to other screens and a captcha, so their routes are registered together with
 * the login.
 */
const openLogin = () => openScreen([...signedOut, ...openToAll, ...(modalRoutes.modals ?? [])], ScreenNames.Login);
/**
 * Looks the field up on each call, so that a test still finds it after leaving the screen and
 * coming back.
 */
const getNumberField = () => screen.getByLabelText('Mobile Number');
const typeNumber = (mobileNumber: string) => userEvent.type(getNumberField(), mobileNumber);
const getCurrentRoute = () => navigationRef.getCurrentRoute();

it('opens the screen for the code if the number has an account, even without a country code', async () => {
  const { mobilenumber } = await sandbox.createAccount();
  openLogin();
  // For example, `+639175550000` is typed as `09175550000`. The route and the store must still get
  // the full form.
  await typeNumber(mobilenumber.replace('+63', '0'));
  await press('Continue');
  await answerCaptcha();

  await screen.findByText('Mobile No. Verification');
  expect(getCurrentRoute()).toMatchObject({ name: 'OTPScreen', params: { type: 'login', mobilenumber } });
  const { login: loginCodes } = store.getState().Account.codes;
  expect(loginCodes[mobilenumber]).toMatchObject({ result: 1, verifytoken: expect.any(String) });
});

it('accepts the first code of a number after the patient has tried another number and come back', async () => {
  const requestCode = async (mobileNumber: string) => {
    // The field may still hold the previous number, and typing would append to it.
    await userEvent.clear(getNumberField());
    await typeNumber(mobileNumber);
    await press('Continue');
    await answerCaptcha();
    await screen.findByText('Mobile No. Verification');
  };
  const { mobilenumber } = await sandbox.createAccount();
  openLogin();
  await requestCode(mobilenumber);
  await press('Back');
  await requestCode((await sandbox.createAccount()).mobilenumber);
  await press('Back');
  // No other code is sent within a minute, and the response doesn't contain the data of the first code.
  await sandbox.addFault({ path: loginPath, status: 200, body: { result: -1 } });
  // This response has no verify token, so the code can only be accepted if the app has kept the
  // token from the first request, despite the other number in between.
  await requestCode(mobilenumber);
  await userEvent.type(screen.getByLabelText(/^Type the 6-digit code/), await fetchLastCode(mobilenumber));
  await screen.findByText('Logging you in...');
});

it('opens the registration if a complete number has no account, also with the Enter key', async () => {
  openLogin();
  // Three digits are too few, so Enter brings up an alert. The next seven complete the number:
  // `917` and `5550000` become `+639175550000`.
  await typeNumber('917{Enter}');
  await screen.findByRole('alert');
  await userEvent.keyboard('5550000{Enter}');
  await answerCaptcha();

  await screen.findByText('Account Information');
  expect(getCurrentRoute()).toMatchObject({ name: ScreenNames.Register, params: { mobilenumber: '+639175550000' } });
});

it('accepts a foreign number that is typed slowly', async () => {
  const clock = installFakeClock();
  openLogin();
  const numberField = getNumberField();
  for (const character of '+65 9123 4567') {
    await clock.user.type(numberField, character);
    // Half a second passes after each character, so that delayed work in the field can run while
    // the number is still incomplete.
    await clock.advance(500);
  }
  // The country code and the spaces are gone from the field, but the route's parameter below has
  // `+65` in front of the same digits.
  expect(numberField).toHaveValue('91234567');
  await clock.user.click(screen.getByRole('button', { name: 'Continue' }));
  await answerCaptcha();
  await screen.findByText('Account Information');
  expect(getCurrentRoute()).toMatchObject({ params: { mobilenumber: '+6591234567' } });
});

// Each row has a situation, the fault that causes it and the advice to expect. In the last two,
// the status is 200, so the app has to detect the failure from the body.
it.each([
  ['the phone is offline', { status: 'drop' as const }, /internet connection/],
  ['there were too many requests', { status: 429 }, /wait a minute/],
  ['the server fails', { status: 500 }, /in a moment/],
  ['the server rejects the sign-in', { status: 200, body: { result: -9 } }, /in a moment/],
  [
    'the server accepts another number than the test account without a code',
    { status: 200, body: { result: 5, accesstoken: 'a.b.c' } },
    /in a moment/,
  ],
])('shows an error if %s, and keeps the number', async (_, fault, advice) => {
  const { mobilenumber } = await sandbox.createAccount();
  await sandbox.addFault({ path: loginPath, method: 'POST', ...fault });
  openLogin();
  await typeNumber(mobilenumber);
  await press('Continue');
  await answerCaptcha();

  expect(await screen.findByRole('alert')).toHaveTextContent('Unknown error occurred.');
  expect(screen.getByRole('alert')).toHaveTextContent(advice);
  // The number isn't typed again, so reaching the code screen proves that it was kept. The retry
  // needs a new captcha, and the fault no longer applies to it.
  await press('Try again');
  await answerCaptcha();
  expect(await screen.findByText('Mobile No. Verification')).toBeVisible();
});

it('lets the patient try again after closing the captcha', async () => {
  // Clears the recorded calls, so that requests from earlier tests can't spoil the check for an
  // empty list.
  await sandbox.delete('/calls');
  openLogin();
  await typeNumber('9175550000');
  await press('Continue');
  await answerCaptcha('cancel');
  await press('Continue');

  // The second captcha shows that "Continue" still works, and the empty list that nothing was sent
  // without a solved captcha.
  await screen.findByTitle('Captcha');
  expect(await sandbox.getRequests(loginPath)).toEqual([]);
});

it.each([
  ['expired', true],
  ['user', false],
])('after a sign-out with the status "%s", shows that the session has expired: %s', async (status, isShown) => {
  // The status is stored before the screen opens. `void` drops the action that `dispatch` returns,
  // because `act` expects a callback that returns nothing or a promise.
  act(() => void store.dispatch(Account.logout(status)));
  openLogin();

  const messages = screen.queryAllByText('Your session has expired, please log in again.');
  // A length of 1 also rules out that the message appears twice.
  expect(messages).toHaveLength(isShown ? 1 : 0);
});

it('signs in the test account without a code, and uses the test back end', async () => {
  const { mobilenumber, accountid } = await sandbox.createAccount({ needsNoCode: true });
  // The sandbox creates the account during the test, so the setting has to be pointed at its
  // number before the login starts.
  jest.replaceProperty(settings, 'testMobileNumber', mobilenumber);
  openLogin();
  await typeNumber(mobilenumber);
  await press('Continue');
  await answerCaptcha();

  await waitFor(() => expect(store.getState().Account.accountId).toBe(accountid));
  // At least one login request must have reached the host that the sandbox records as `staging`.
  expect(await sandbox.getRequests(loginPath)).toContainEqual(expect.objectContaining({ host: 'staging' }));
});
