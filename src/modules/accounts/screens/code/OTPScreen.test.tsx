import { answerCaptcha } from '@test/answerCaptcha';
import { captchaPass, lastCode } from '@test/api';
import { control } from '@test/control';
import { act, render, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { navigationRef } from '@/core/navigation/references';
import { ActionCreators } from '@/core/store/ActionCreators';
import { store } from '@/core/store/store';
import { App } from '@/shell/App';

import { AccountLogin } from '../../service';

const minute = 60_000;
const verify = '/api/patient/account/login/verify';

const field = () => screen.findByLabelText(/^Type the 6-digit code sent to/);
const type = async (code: string) => userEvent.type(await field(), code);
const routes = () => navigationRef.getRootState().routes.map(({ name }) => name);
const showsRoute = (name: string) =>
  waitFor(() => expect(navigationRef.isReady() && navigationRef.getCurrentRoute()?.name).toBe(name), { timeout: 5000 });

/** Opens the screen in the whole app, as the sign-in does. */
async function signIn() {
  const { mobilenumber } = await control.newAccount();
  render(<App />);
  await showsRoute('Flow__Accounts/Login');
  await act(async () => void (await AccountLogin(mobilenumber, await captchaPass())));
  act(() => navigationRef.navigate('OTPScreen', { type: 'login', mobilenumber }));
  return mobilenumber;
}

beforeEach(() => act(() => store.dispatch(ActionCreators.System.SystemReset())));

it('signs in and stands on home, with nothing to go back to', async () => {
  const number = await signIn();
  await type(await lastCode(number));
  expect(await screen.findByText('Logging you in...')).toBeVisible();
  await showsRoute('Tabbed');
  expect(routes()).toEqual(['Tabbed']);
});
