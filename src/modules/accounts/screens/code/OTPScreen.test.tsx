/*
 * Runs the sign-in variant of the code screen in the whole app against a sandbox back end. A test
 * usually requests a code through `openCodeScreen`, enters it in some way, and then checks the
 * visible text or the requests that the sandbox has recorded. The phone and the sandbox have
 * separate clocks: `endCountdown` moves only the first, `sandbox.moveClock` only the second. Which
 * of them a test moves decides whether a resend is offered and whether it is accepted.
 */
import { answerCaptcha } from '@test/answerCaptcha';
import { fetchCaptchaToken, fetchLastCode } from '@test/api';
import { goTo, openApp, waitForRoute } from '@test/openApp';
import { sandbox } from '@test/sandbox';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { navigationRef } from '@/core/navigation/references';
import { ActionCreators } from '@/core/store/ActionCreators';
import { store } from '@/core/store/store';

import { AccountLogin } from '../../service';

const minuteMs = 60_000;
const verifyPath = '/api/patient/account/login/verify';
const resendPath = '/api/patient/account/login/resend';

const findInput = () => screen.findByLabelText(/^Type the 6-digit code sent to \+63/);
const typeCode = async (code: string) => userEvent.type(await findInput(), code);
/** The long timeout is needed because the app retries after an outage before it shows an error. */
const findError = () => screen.findByRole('alert', undefined, { timeout: 8000 });
const waitForSignIn = () => screen.findByText('Logging you in...');
/**
 * Always gives a wrong code of the same length: a last digit of 4 becomes 5, and 9 becomes 0
 * because of the remainder.
 */
const changeLastDigit = (code: string) => code.replace(/.$/, (digit) => String((Number(digit) + 1) % 10));

/** Moves the phone's clock forward, so that the patient can request another code. */
const endCountdown = () => {
  // The real function is taken before the spy replaces it, as the mock would otherwise call
  // itself. For the same reason, call this only once per test. The clock keeps running, one minute
  // ahead.
  const { now: getRealTime } = Date;
  jest.spyOn(Date, 'now').mockImplementation(() => getRealTime() + minuteMs);
};
const resendCode = async () => {
  await userEvent.click(await screen.findByRole('link', { name: 'Resend now' }));
  await answerCaptcha();
};

/** Requests a sign-in code and opens the screen for it. */
async function openCodeScreen(accountDetails?: object) {
  const { mobilenumber } = await sandbox.createAccount(accountDetails);
  await openApp();
  // The code is requested before the screen opens, so the input is ready for a code that already
  // exists.
  await act(async () => AccountLogin(mobilenumber, await fetchCaptchaToken()));
  await goTo('OTPScreen', { type: 'login', mobilenumber });
  await findInput();
  return { mobilenumber, code: await fetchLastCode(mobilenumber) };
}

beforeEach(async () => {
  // Some tests expect an exact number of requests, so the calls of earlier tests must not count.
  await sandbox.delete('/calls');
  act(() => store.dispatch(ActionCreators.System.SystemReset()));
});
// Puts the real clock back after `endCountdown`.
afterEach(() => jest.restoreAllMocks());

it.each([
  ['a verified', {}],
  ['an unverified', { verified: false }],
])('signs in with %s number, and replaces all screens with the home tab', async (_, accountDetails) => {
  const { code } = await openCodeScreen(accountDetails);
  await typeCode(code);
  await waitForSignIn();
  await waitForRoute('Tabbed/Home');
  // A single root route means that the back button can't lead to the sign-in screens again.
  expect(navigationRef.getRootState()?.routes).toHaveLength(1);
});

// The pasted message also contains the digits of "10", and the typed 7 makes seven digits in
// total. In both cases the right six must be found, and checked only once.
it.each([
  ['is typed', (code: string) => typeCode(code)],
  ['is pasted with its message', (code: string) => userEvent.paste(`${code} is your code. It ends in 10 minutes.`)],
  ['is pasted after a typed digit', (code: string) => userEvent.keyboard('7').then(() => userEvent.paste(code))],
  [
    'is filled in by the phone',
    async (code: string) => void fireEvent.change(await findInput(), { target: { value: code } }),
  ],
])('checks a code once when it %s', async (_, enterCode) => {
  const { code } = await openCodeScreen();
  // `keyboard` and `paste` act on the focused element, so the input needs the focus first.
  await userEvent.click(await findInput());
  await enterCode(code);
  await waitForSignIn();
  expect(await sandbox.getRequests(verifyPath)).toHaveLength(1);
});

it('doesn’t check a code while the patient corrects the last digit', async () => {
  const { code } = await openCodeScreen();
  // The wrong code is complete for a moment before Backspace removes its sixth digit. A check that
  // starts at once on the sixth digit would fail this test.
  await typeCode(`${changeLastDigit(code)}{Backspace}`);
  // Waits in real time, so that a check that is merely delayed would still be recorded before the
  // next line looks for it.
  await act(() => new Promise((resolve) => setTimeout(resolve, 300)));
  expect(await sandbox.getRequests(verifyPath)).toEqual([]);
  await typeCode(code.slice(-1));
  await waitForSignIn();
});

const unknownError = 'Unknown error occurred.';

// Without a fault, the test types a wrong code; with one, the right code. `times: 2` uses up the
// first attempt and the automatic retry, so the check at the end of the test gets through. In the
// last case the result is 1, yet the missing access token must still count as a failure.
it.each([
  ['the code is wrong', undefined, 'Invalid code. Please try again.', undefined],
  ['the phone is offline', { status: 'drop', times: 2 }, unknownError, /internet connection/],
  ['the server fails', { status: 500, times: 2 }, unknownError, /in a moment/],
  ['the response has no access token', { status: 200, body: { result: 1 } }, unknownError, /in a moment/],
] as const)('shows an error until the next digit if %s', async (...testCase) => {
  const [, fault, errorMessage, advice] = testCase;
  const { code } = await openCodeScreen();
  if (fault) await sandbox.addFault({ path: verifyPath, ...fault });
  await typeCode(fault ? code : changeLastDigit(code));
  expect(await findError()).toHaveTextContent(errorMessage);
  if (advice) expect(screen.getByText(advice)).toBeVisible();

  // Losing and regaining the focus must not remove the error; only typing does. The code is then
  // split into one and five digits, to look for the alert in between.
  await userEvent.click(document.body);
  await userEvent.click(await findInput());
  expect(await findError()).toBeVisible();
  await typeCode(code.slice(0, 1));
  expect(screen.queryByRole('alert')).toBeNull();
  await typeCode(code.slice(1));
  await waitForSignIn();
});

it('checks the same code again after an outage: automatically, with the button, and when it is pasted', async () => {
  const { code } = await openCodeScreen();
  // Typing the code and pressing the button use two requests each, which are all dropped. The
  // paste loses the fifth and succeeds with its retry, which makes the six requests expected
  // below.
  await sandbox.addFault({ path: verifyPath, status: 'drop', times: 5 });
  await typeCode(code);
  await findError();
  await userEvent.click(screen.getByRole('button', { name: 'Try again' }));
  await findError();
  await userEvent.click(await findInput());
  await userEvent.paste(code);
  await waitForSignIn();
  expect(await sandbox.getRequests(verifyPath)).toHaveLength(6);
});

it('shows that a code has expired, and accepts the next one', async () => {
  const { mobilenumber, code } = await openCodeScreen();
  // This makes the code too old for the back end, but leaves the countdown on the phone as it is.
  // Hence the separate `endCountdown` below.
  await sandbox.moveClock(11 * minuteMs);
  await typeCode(code);
  expect(await findError()).toHaveTextContent('Code is expired');

  endCountdown();
  await resendCode();
  expect(await screen.findByText('The code has been resent.')).toBeVisible();
  expect(screen.getByText(/^Code should arrive in/)).toBeVisible();
  expect(screen.queryByRole('alert')).toBeNull();
  await typeCode(await fetchLastCode(mobilenumber));
  await waitForSignIn();
});

// The code entry unmounts during the check, so a countdown kept only there would start again and
// hide the link.
it('doesn’t restart the countdown after a wrong code', async () => {
  const { code } = await openCodeScreen();
  endCountdown();
  await screen.findByRole('link', { name: 'Resend now' });
  await typeCode(changeLastDigit(code));
  await findError();
  expect(screen.getByRole('link', { name: 'Resend now' })).toBeVisible();
});

// The first case needs no fault: only the phone's clock has moved, so for the sandbox the first
// code is still recent and it refuses another one.
it.each([
  ['was rejected', undefined, 'Recently sent. Please try again after 1 minute.'],
  ['got no response', { status: 'drop' as const }, /^Unable to resend OTP\s.*internet connection/],
])('shows that a request for another code %s, and keeps the typed digits', async (_, fault, message) => {
  const { code } = await openCodeScreen();
  await typeCode(code.slice(0, 2));
  if (fault) await sandbox.addFault({ path: resendPath, ...fault });
  endCountdown();
  await resendCode();
  expect(await screen.findByText(message)).toBeVisible();
  expect(await findInput()).toHaveValue(code.slice(0, 2));
  await typeCode(code);
  await waitForSignIn();
});

it('doesn’t request another code if the patient closes the captcha', async () => {
  await openCodeScreen();
  endCountdown();
  await userEvent.click(await screen.findByRole('link', { name: 'Resend now' }));
  await answerCaptcha('cancel');
  // Waits until the cancelled attempt is over. Otherwise the list could be empty just because a
  // request hasn't been sent yet.
  await waitFor(() => expect(screen.getByRole('link', { name: 'Resend now' })).toBeEnabled());
  expect(await sandbox.getRequests(resendPath)).toEqual([]);
});
