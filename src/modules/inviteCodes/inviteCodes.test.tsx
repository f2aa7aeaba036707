import { answerCaptcha } from '@test/answerCaptcha';
import { control } from '@test/control';
import { goTo, openApp, waitForRoute } from '@test/openApp';
import { openScreen } from '@test/openScreen';
import { press } from '@test/press';
import { signIn } from '@test/signIn';
import { act, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { ActionCreators } from '@/core/store/ActionCreators';
import { store } from '@/core/store/store';

import { ScreenNames } from './routeNames';
import { inviteCodeRoutes } from './routes';

const { ClaimedInviteCode, InviteCodeScreen, ManualLink } = ScreenNames;
const account = '/api/patient/account';

const field = () => screen.findByLabelText<HTMLInputElement>('Enter the 8 characters here');
const submit = () => screen.getByRole('button', { name: 'Submit' });
const consent = (token: string) => act(() => store.dispatch(ActionCreators.DoctorPatientsList.acceptConsent(token)));

async function open() {
  const { records } = await signIn();
  await openApp();
  await goTo(InviteCodeScreen);
  return records;
}

async function send(code = '') {
  if (code) await userEvent.type(await field(), code);
  await userEvent.click(submit());
  await answerCaptcha();
}

it('asks for a consent of its own for each record, and closes without it', async () => {
  const [first, second] = (await open()).invited;
  consent(first?.token ?? '');
  await send(second?.invitecode);
  await screen.findByText('Consent Form');
  await press('Back');
  await waitForRoute('Tabbed/Home');
});

it('takes exactly eight characters, which outlast a captcha that is left', async () => {
  await open();
  expect(await field()).toHaveFocus();
  await userEvent.keyboard('1234567');
  expect(submit()).toBeDisabled();
  await userEvent.type(await field(), ' 9');
  expect(submit()).toBeDisabled();
  await userEvent.type(await field(), '{Backspace}');
  await userEvent.click(submit());
  await answerCaptcha('cancel');

  await waitForRoute(InviteCodeScreen);
  expect(await field()).toHaveValue('1234567 ');
  expect(submit()).toBeEnabled();
});

it.each([
  ['there is no such code', 'invitecode', { status: 200, body: { result: 0 } }, 'The code you entered is invalid.'],
  ['the code has no record', 'invitecode', { status: 200, body: { result: 1 } }, 'The code you entered is invalid.'],
  ['nobody can be reached', 'claim/check', { status: 200, body: { result: -7 } }, /does not have any contact/],
  ['the claim is refused', 'claim/request', { status: 200, body: { result: 0 } }, 'The code you entered is invalid.'],
])('says so when %s, and takes another try', async (_, call, fault, message) => {
  const [invite] = (await open()).invited;
  const { token = '', invitecode = '' } = invite ?? {};
  consent(token);
  await control.fault({ path: `${account}/${call}`, method: 'POST', ...fault });
  await send(invitecode);
  expect(await screen.findByText(message)).toBeInTheDocument();
  expect(await field()).toHaveValue('');

  await send(invitecode);
  await waitForRoute('OTPScreen', { type: 'claim', token, returnURL: `?result=1&token=${token}` });
});

it('keeps a code whose answers were lost, and asks for them again', async () => {
  const [{ token = '', invitecode = '' } = {}] = (await open()).invited;
  consent(token);
  for (const call of ['invitecode', 'claim/check', 'claim/request'])
    await control.fault({ path: `${account}/${call}`, status: 'lost' });
  await send(invitecode);
  await screen.findByText('An error occurred. Please try again later.', undefined, { timeout: 8000 });
  expect(await field()).toHaveValue(invitecode);
  await send();
  await waitForRoute('OTPScreen', { type: 'claim', token });
});

it('shows whom a code belongs to that the account has taken already', async () => {
  const { own, invited } = await open();
  await control.fault({ path: `${account}/invitecode`, status: 200, body: { result: 1, token: own.token } });
  await send(invited[0]?.invitecode);

  expect(await screen.findByRole('dialog', { name: 'You already have this profile' })).toHaveTextContent('Liza Reyes');
  await press('Close');
  expect(await field()).toHaveValue('');
});

it('fetches such a record where the phone doesn’t know it yet, and offers another try', async () => {
  const { records, accesstoken } = await signIn();
  const { token } = records.own;
  act(() => store.dispatch(ActionCreators.Account.logout()));
  act(() => store.dispatch(ActionCreators.Account.updateAccessToken(accesstoken)));
  await control.fault({ path: '/api/details', status: 'drop' });
  openScreen(inviteCodeRoutes.modals ?? [], ClaimedInviteCode, { token });

  expect(await screen.findByRole('alert')).toHaveTextContent('The profile could not be loaded');
  await press('Try again');
  expect(await screen.findByText('Liza Reyes')).toBeVisible();
});

describe('the end of a doctor’s short link', () => {
  const verify = async (code: string) => {
    const end = await screen.findByLabelText('Last characters of your link');
    await userEvent.clear(end);
    await userEvent.type(end, code);
    await press('Verify Link');
  };

  it('leads to the claim of a new record, and says what is wrong with a code', async () => {
    const { linked } = await open();
    await goTo(ManualLink);
    await verify('cmanalo');
    expect(await screen.findByRole('alert')).toHaveTextContent('seems to be the code for your doctor');
    await verify(linked.linkcode ?? '');
    await waitForRoute('Flow__Accounts/ClaimTokens', { token: linked.token });
  });

  it('shows the record that the account holds already', async () => {
    const { own } = await open();
    await control.post('/links', {
      code: 'OWN1',
      target: `${globalThis.tessalineSettings?.publicSiteURL}?token=${own.token}`,
    });
    await goTo(ManualLink);
    await verify('OWN1');
    expect(await screen.findByText('You already have this profile')).toBeVisible();
    await press('See your doctors');
    await waitForRoute('Tabbed/Doctors');
  });
});
