import { answerCaptcha } from '@test/answerCaptcha';
import { control } from '@test/control';
import { openScreen } from '@test/openScreen';
import { press } from '@test/press';
import { act, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { getPhilippineToday } from '@/core/clock';
import { navigationRef } from '@/core/navigation/references';
import { store } from '@/core/store/store';
import { modalRoutes } from '@/modules/modals/routes';

import { CONSENT_LINKS } from '../../constants';
import { birthdayAccountValidator } from '../../personItems';
import { ScreenNames } from '../../routeNames';
import { accountRoutes } from '../../routes';
import { Account } from '../../slice';

const { signedOut = [], openToAll = [] } = accountRoutes;
const webview = { name: 'Flow__Viewers/Webview', getComponent: () => () => null };
const routes = [...signedOut, ...openToAll, webview, ...(modalRoutes.modals ?? [])];

const field = (name: string) => screen.findByRole('textbox', { name });
const route = () => navigationRef.getCurrentRoute();

async function fillIn(mobilenumber: string) {
  openScreen(routes, ScreenNames.Register, { mobilenumber });
  await userEvent.type(await field('First Name'), 'Amihan');
  await userEvent.type(await field('Last Name'), 'Dela Cruz');
  await press(/^Birthday/);
  await press('Set Date');
  for (const box of screen.getAllByRole('checkbox')) await userEvent.click(box);
}

it('marks what is missing, and asks nobody for a captcha before that is there', async () => {
  openScreen(routes, ScreenNames.Register, { mobilenumber: '+639175550001' });
  await field('First Name');
  await press('Submit');

  const complaints = () => screen.getAllByRole('alert').map(({ textContent }) => textContent?.trim());
  const required = '(This is a required field)';
  await waitFor(() =>
    expect(complaints()).toEqual([required, required, required, 'Required', 'Required', expect.any(String)]),
  );
  expect(route()?.name).toBe(ScreenNames.Register);
});

it('opens an account, and goes on to the code that proves its number', async () => {
  const mobilenumber = '+639175550002';
  await fillIn(mobilenumber);
  await press('Submit');
  await answerCaptcha();

  await screen.findByText('Mobile No. Verification');
  expect(route()).toMatchObject({ name: 'OTPScreen', params: { type: 'register', token: '', mobilenumber } });
  const { register: codes } = store.getState().Account.codes;
  expect(codes[mobilenumber]).toMatchObject({ result: 2, mobileverifytoken: expect.any(String) });
});

it.each([
  ['the number is taken', { result: -1 }, 'Email or phone number already exists'],
  ['the back end refuses', { result: -9 }, 'Failed to register'],
  ['the back end gives an unknown answer', { result: 0 }, 'Unable to register'],
])('says so when %s, and keeps what was typed for another try', async (_, body, message) => {
  await fillIn('+639175550003');
  await control.fault({ path: '/api/patient/account/register/', method: 'POST', status: 200, body });
  await press('Submit');
  await answerCaptcha();
  expect(await screen.findByText(message)).toBeVisible();
  expect(await field('First Name')).toHaveValue('Amihan');

  await press('Submit');
  await answerCaptcha();
  expect(await screen.findByText('Mobile No. Verification')).toBeVisible();
});

it('takes along the clinic’s record whose link led here', async () => {
  const { records } = await control.newAccount();
  const { token } = records.linked;
  act(() => void store.dispatch(Account.addTokenForRegister(token)));
  await fillIn('+639175550004');
  await press('Submit');
  await answerCaptcha();

  await screen.findByText('Mobile No. Verification');
  expect(route()?.params).toMatchObject({ token });
  expect(store.getState().Account.codes.claim[token]?.verifytoken).toEqual(expect.any(String));
});

it('shows a policy, and the form as it was after it', async () => {
  await fillIn('+639175550005');
  await userEvent.click(screen.getByRole('link', { name: 'Privacy Policy' }));
  expect(route()).toMatchObject({ name: webview.name, params: { title: 'Privacy', url: CONSENT_LINKS.VX__Privacy } });

  act(() => navigationRef.goBack());
  expect(await field('Last Name')).toHaveValue('Dela Cruz');
  for (const box of screen.getAllByRole('checkbox')) expect(box).toBeChecked();
});

it.each([
  ['today', true, 0],
  ['tomorrow', false, 1],
])('a birthday of %s is possible: %s', (_, isPossible, daysOn) => {
  const value = getPhilippineToday().add(daysOn, 'day').format('YYYY-MM-DD');
  const { valid } = birthdayAccountValidator({ id: 'birthdate', value }, () => ({ valid: true }), {}, {});
  expect(valid).toBe(isPossible);
});
