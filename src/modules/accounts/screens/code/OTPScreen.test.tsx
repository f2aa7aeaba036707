import { answerCaptcha } from '@test/answerCaptcha';
import { captchaPass, lastCode } from '@test/api';
import { control } from '@test/control';
import { goTo, openApp, waitForRoute } from '@test/openApp';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { navigationRef } from '@/core/navigation/references';
import { ActionCreators } from '@/core/store/ActionCreators';
import { store } from '@/core/store/store';

import { AccountLogin } from '../../service';

const minute = 60_000;
const verify = '/api/patient/account/login/verify';

const field = () => screen.findByLabelText(/^Type the 6-digit code sent to \+63/);
const type = async (code: string) => userEvent.type(await field(), code);
/** After an outage the code is sent once more first. */
const message = () => screen.findByRole('alert', undefined, { timeout: 8000 });
const isIn = () => screen.findByText('Logging you in...');
const wrong = (code: string) => code.replace(/.$/, (last) => String((Number(last) + 1) % 10));

/** Lets the time pass on the phone alone, after which it offers another code. */
const letPhoneWait = () => {
  const { now } = Date;
  jest.spyOn(Date, 'now').mockImplementation(() => now() + minute);
};
const resend = async () => {
  await userEvent.click(await screen.findByRole('link', { name: 'Resend now' }));
  await answerCaptcha();
};

/** Opens the screen as the sign-in does, and gives the number and its code. */
async function askForCode(details?: object) {
  const { mobilenumber } = await control.newAccount(details);
  await openApp();
  await act(async () => AccountLogin(mobilenumber, await captchaPass()));
  await goTo('OTPScreen', { type: 'login', mobilenumber });
  await field();
  return { mobilenumber, code: await lastCode(mobilenumber) };
}

beforeEach(async () => {
  await control.delete('/calls');
  act(() => store.dispatch(ActionCreators.System.SystemReset()));
});
afterEach(() => jest.restoreAllMocks());

it.each([
  ['proved before', {}],
  ['never proved', { verified: false }],
])('signs a number in that was %s, and stands on home with nothing to go back to', async (_, details) => {
  const { code } = await askForCode(details);
  await type(code);
  await isIn();
  await waitForRoute('Tabbed/Home');
  expect(navigationRef.getRootState()?.routes).toHaveLength(1);
});

it.each([
  ['typed', (code: string) => type(code)],
  ['pasted with its message', (code: string) => userEvent.paste(`${code} is your code. It ends in 10 minutes.`)],
  ['pasted behind a digit', (code: string) => userEvent.keyboard('7').then(() => userEvent.paste(code))],
  ['filled in by the phone', async (value: string) => void fireEvent.change(await field(), { target: { value } })],
])('sends a code once that is %s', async (_, give) => {
  const { code } = await askForCode();
  await userEvent.click(await field());
  await give(code);
  await isIn();
  expect(await control.calls(verify)).toHaveLength(1);
});

it('sends nothing while the last digit is being corrected', async () => {
  const { code } = await askForCode();
  await type(`${wrong(code)}{Backspace}`);
  await act(() => new Promise((resolve) => setTimeout(resolve, 300)));
  expect(await control.calls(verify)).toEqual([]);
  await type(code.slice(-1));
  await isIn();
});

it.each([
  ['is wrong', wrong, undefined, 'Invalid code. Please try again.', ''],
  ['gets no connection', undefined, { status: 'drop', times: 2 }, 'Unknown error occurred.', /internet connection/],
  ['meets a failure', undefined, { status: 500, times: 2 }, 'Unknown error occurred.', /in a moment/],
  [
    'is good but opens nothing',
    undefined,
    { status: 200, body: { result: 1 } },
    'Unknown error occurred.',
    /in a moment/,
  ],
] as const)('says so, until the next digit, when a code %s; then the right one works', async (...given) => {
  const [, change = String, fault, words, advice] = given;
  const { code } = await askForCode();
  if (fault) await control.fault({ path: verify, ...fault });
  await type(change(code));
  expect(await message()).toHaveTextContent(words);
  if (advice) expect(screen.getByText(advice)).toBeVisible();

  await userEvent.click(document.body);
  await userEvent.click(await field());
  expect(await message()).toBeVisible();
  await type(code.slice(0, 1));
  expect(screen.queryByRole('alert')).toBeNull();
  await type(code.slice(1));
  await isIn();
});

it('sends the same code again once the connection is back, by itself, pressed or pasted', async () => {
  const { code } = await askForCode();
  await control.fault({ path: verify, status: 'drop', times: 5 });
  await type(code);
  await message();
  await userEvent.click(screen.getByRole('button', { name: 'Try again' }));
  await message();
  await userEvent.click(await field());
  await userEvent.paste(code);
  await isIn();
  expect(await control.calls(verify)).toHaveLength(6);
});

it('says that a code came too late, and takes the next one', async () => {
  const { mobilenumber, code } = await askForCode();
  await control.moveClock(11 * minute);
  await type(code);
  expect(await message()).toHaveTextContent('Code is expired');

  letPhoneWait();
  await resend();
  expect(await screen.findByText('The code has been resent.')).toBeVisible();
  expect(screen.getByText(/^Code should arrive in/)).toBeVisible();
  expect(screen.queryByRole('alert')).toBeNull();
  await type(await lastCode(mobilenumber));
  await isIn();
});

it('goes on offering another code after a wrong one', async () => {
  const { code } = await askForCode();
  letPhoneWait();
  await screen.findByRole('link', { name: 'Resend now' });
  await type(wrong(code));
  await message();
  expect(screen.getByRole('link', { name: 'Resend now' })).toBeVisible();
});

it.each([
  ['refused', undefined, 'Recently sent. Please try again after 1 minute.'],
  ['lost', { status: 'drop' as const }, /^Unable to resend OTP\s.*internet connection/],
])('says when a resend is %s, and keeps what was typed of the code that still works', async (_, fault, words) => {
  const { code } = await askForCode();
  await type(code.slice(0, 2));
  if (fault) await control.fault({ path: '/api/patient/account/login/resend', ...fault });
  letPhoneWait();
  await resend();
  expect(await screen.findByText(words)).toBeVisible();
  expect(await field()).toHaveValue(code.slice(0, 2));
  await type(code);
  await isIn();
});

it('sends no second code when the captcha is left', async () => {
  await askForCode();
  letPhoneWait();
  await userEvent.click(await screen.findByRole('link', { name: 'Resend now' }));
  await answerCaptcha('cancel');
  await waitFor(() => expect(screen.getByRole('link', { name: 'Resend now' })).toBeEnabled());
  expect(await control.calls('/api/patient/account/login/resend')).toEqual([]);
});
