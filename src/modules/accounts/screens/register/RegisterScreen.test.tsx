/*
 * Tests the registration from the filled form to the code screen, with the app's own routes and
 * store and a sandboxed back end. `openFilledForm` prepares a form without submitting it; the
 * tests then press "Submit" and answer the captcha, or open a policy, and check the route, the
 * store and the screen. After a refusal or a visit to a policy, the entered values must still be
 * there. The last test calls the birth date validator directly, without a screen.
 */
import { answerCaptcha } from '@test/answerCaptcha';
import { openScreen } from '@test/openScreen';
import { press } from '@test/press';
import { sandbox } from '@test/sandbox';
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
/**
 * Renders nothing, because the policy test checks only the route's name and params, not a web
 * page.
 */
const webviewRoute = { name: 'Flow__Viewers/Webview', getComponent: () => () => null };
const routes = [...signedOut, ...openToAll, webviewRoute, ...(modalRoutes.modals ?? [])];

const findField = (name: string) => screen.findByRole('textbox', { name });
const getCurrentRoute = () => navigationRef.getCurrentRoute();

/**
 * Leaves the middle name and the email empty. "Set Date" accepts the date with which the picker
 * opens, so no date is chosen here.
 */
async function openFilledForm(mobilenumber: string) {
  openScreen(routes, ScreenNames.Register, { mobilenumber });
  await userEvent.type(await findField('First Name'), 'Amihan');
  await userEvent.type(await findField('Last Name'), 'Dela Cruz');
  await press(/^Birthday/);
  await press('Set Date');
  for (const checkbox of screen.getAllByRole('checkbox')) await userEvent.click(checkbox);
}

it('marks missing fields before it asks for a captcha', async () => {
  openScreen(routes, ScreenNames.Register, { mobilenumber: '+639175550001' });
  await findField('First Name');
  await press('Submit');

  const getErrors = () => screen.getAllByRole('alert').map(({ textContent }) => textContent?.trim());
  const requiredField = '(This is a required field)';
  // The order counts: first the errors of the name and date fields, then "Required" for each of
  // the two policy checkboxes. The last alert may have any text.
  await waitFor(() =>
    expect(getErrors()).toEqual([
      requiredField,
      requiredField,
      requiredField,
      'Required',
      'Required',
      expect.any(String),
    ]),
  );
  expect(getCurrentRoute()?.name).toBe(ScreenNames.Register);
});

it('registers an account, and opens the screen for the code', async () => {
  const mobilenumber = '+639175550002';
  await openFilledForm(mobilenumber);
  await press('Submit');
  await answerCaptcha();

  await screen.findByText('Mobile No. Verification');
  expect(getCurrentRoute()).toMatchObject({ name: 'OTPScreen', params: { type: 'register', token: '', mobilenumber } });
  const { register: registerCodes } = store.getState().Account.codes;
  expect(registerCodes[mobilenumber]).toMatchObject({ result: 2, mobileverifytoken: expect.any(String) });
});

// The faults answer with status 200, so the `result` in the body decides the message. A result of
// 0 has no message of its own and gets the general one.
it.each([
  ['the number is taken', { result: -1 }, 'Email or phone number already exists'],
  ['the back end rejects the registration', { result: -9 }, 'Failed to register'],
  ['the result is unknown', { result: 0 }, 'Unable to register'],
])('shows an error if %s, and keeps the filled form', async (_, body, message) => {
  await openFilledForm('+639175550003');
  await sandbox.addFault({ path: '/api/patient/account/register/', method: 'POST', status: 200, body });
  await press('Submit');
  await answerCaptcha();
  expect(await screen.findByText(message)).toBeVisible();
  expect(await findField('First Name')).toHaveValue('Amihan');

  // The fault must apply to one request only, since the same form now has to go through. The
  // second submission asks for a captcha again.
  await press('Submit');
  await answerCaptcha();
  expect(await screen.findByText('Mobile No. Verification')).toBeVisible();
});

it('also claims the patient record whose link has opened the registration', async () => {
  const { records } = await sandbox.createAccount();
  const { token } = records.linked;
  // The registration takes this token from the store, not from the route's params, and sends it
  // with the form.
  act(() => void store.dispatch(Account.addTokenForRegister(token)));
  await openFilledForm('+639175550004');
  await press('Submit');
  await answerCaptcha();

  await screen.findByText('Mobile No. Verification');
  expect(getCurrentRoute()?.params).toMatchObject({ token });
  expect(store.getState().Account.codes.claim[token]?.verifytoken).toEqual(expect.any(String));
});

it('opens a policy, and keeps the filled form', async () => {
  await openFilledForm('+639175550005');
  await userEvent.click(screen.getByRole('link', { name: 'Privacy Policy' }));
  const params = { title: 'Privacy', url: CONSENT_LINKS.VX__Privacy };
  expect(getCurrentRoute()).toMatchObject({ name: webviewRoute.name, params });

  act(() => navigationRef.goBack());
  expect(await findField('Last Name')).toHaveValue('Dela Cruz');
  for (const checkbox of screen.getAllByRole('checkbox')) expect(checkbox).toBeChecked();
});

// The standard validator passed in here accepts everything, so only the check for future dates can
// reject. An offset of 0 days gives today, which is valid; an offset of 1 gives tomorrow, which is
// not.
it.each([
  ['today', true, 0],
  ['tomorrow', false, 1],
])('validates a birth date of %s: %s', (_, isValid, daysFromToday) => {
  // Counts from the Philippine date, because the validator compares with Philippine time. The date
  // on the test machine can differ.
  const value = getPhilippineToday().add(daysFromToday, 'day').format('YYYY-MM-DD');
  const { valid } = birthdayAccountValidator({ id: 'birthdate', value }, () => ({ valid: true }), {}, {});
  expect(valid).toBe(isValid);
});
