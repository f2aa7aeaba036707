/*
 * Tests how a patient claims a record with an invite code or with the last characters of a short
 * link. The tests run the whole app against a sandbox back end: they sign in, open a screen, act
 * like a user and then check the route or the message. Faults added to the sandbox replace or lose
 * single responses, which is how the error cases arise. A fault must be added before the action
 * that sends the request.
 */
import { answerCaptcha } from '@test/answerCaptcha';
import { goTo, openApp, waitForRoute } from '@test/openApp';
import { openScreen } from '@test/openScreen';
import { press } from '@test/press';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { act, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { ActionCreators } from '@/core/store/ActionCreators';
import { store } from '@/core/store/store';

import { ScreenNames } from './routeNames';
import { inviteCodeRoutes } from './routes';

const { ClaimedInviteCode, InviteCodeScreen, ManualLink } = ScreenNames;
const accountPath = '/api/patient/account';

const findField = () => screen.findByLabelText<HTMLInputElement>('Enter the 8 characters here');
const getSubmitButton = () => screen.getByRole('button', { name: 'Submit' });
/**
 * Stores the consent directly, so that a test can go straight to the claim without passing through
 * the consent form.
 */
const acceptConsent = (token: string) =>
  act(() => store.dispatch(ActionCreators.DoctorPatientsList.acceptConsent(token)));

async function openInviteCodeScreen() {
  const { records } = await signIn();
  await openApp();
  await goTo(InviteCodeScreen);
  return records;
}

/**
 * Without a code, this submits what the field already contains, which lets a test check that a
 * kept code still works.
 */
async function submitCode(inviteCode = '') {
  if (inviteCode) await userEvent.type(await findField(), inviteCode);
  await userEvent.click(getSubmitButton());
  await answerCaptcha();
}

it('asks for the consent for each patient record, and closes if the patient denies it', async () => {
  const [firstRecord, secondRecord] = (await openInviteCodeScreen()).invited;
  // Only the first record gets the consent. The form must still appear for the second one, which
  // shows that the consent belongs to a token and not to the account.
  acceptConsent(firstRecord?.token ?? '');
  await submitCode(secondRecord?.invitecode);
  await screen.findByText('Consent Form');
  await press('Back');
  await waitForRoute('Tabbed/Home');
});

it('accepts exactly eight characters, and keeps them if the patient closes the captcha', async () => {
  await openInviteCodeScreen();
  expect(await findField()).toHaveFocus();
  await userEvent.keyboard('1234567');
  expect(getSubmitButton()).toBeDisabled();
  // 7 + 2 gives 9 characters. The button stays disabled, so the field neither cuts off the extra
  // character nor accepts it.
  await userEvent.type(await findField(), ' 9');
  expect(getSubmitButton()).toBeDisabled();
  await userEvent.type(await findField(), '{Backspace}');
  await userEvent.click(getSubmitButton());
  await answerCaptcha('cancel');

  await waitForRoute(InviteCodeScreen);
  // The space counts as a character: removing the 9 leaves seven digits and a space, which makes
  // exactly eight.
  expect(await findField()).toHaveValue('1234567 ');
  expect(getSubmitButton()).toBeEnabled();
});

it.each([
  ['the code doesn’t exist', 'invitecode', { result: 0 }, 'The code you entered is invalid.'],
  ['the code has no patient record', 'invitecode', { result: 1 }, 'The code you entered is invalid.'],
  ['the record has no contact details', 'claim/check', { result: -7 }, /does not have any contact/],
  ['the claim is rejected', 'claim/request', { result: 0 }, 'The code you entered is invalid.'],
])('shows an error if %s, and lets the patient try again', async (_, endpoint, body, message) => {
  const [invitedRecord] = (await openInviteCodeScreen()).invited;
  const { token = '', invitecode = '' } = invitedRecord ?? {};
  acceptConsent(token);
  // The status is 200, because these errors are reported by `result` in the body and not by the
  // HTTP status.
  await sandbox.addFault({ path: `${accountPath}/${endpoint}`, method: 'POST', status: 200, body });
  await submitCode(invitecode);
  expect(await screen.findByText(message)).toBeInTheDocument();
  // A rejected code is cleared, whereas a code whose response was lost is kept, as the next test
  // shows.
  expect(await findField()).toHaveValue('');

  // The same code works now, so this relies on the fault affecting only the first request.
  await submitCode(invitecode);
  await waitForRoute('OTPScreen', { type: 'claim', token, returnURL: `?result=1&token=${token}` });
});

it('keeps the code if the responses are lost, so that the patient can submit it again', async () => {
  const [{ token = '', invitecode = '' } = {}] = (await openInviteCodeScreen()).invited;
  acceptConsent(token);
  // The claim takes three requests, and a response can get lost at any of them.
  for (const endpoint of ['invitecode', 'claim/check', 'claim/request']) {
    await sandbox.addFault({ path: `${accountPath}/${endpoint}`, status: 'lost' });
  }
  await submitCode(invitecode);
  // The default timeout of one second would be too short for the error to appear after lost
  // responses.
  await screen.findByText('An error occurred. Please try again later.', undefined, { timeout: 8000 });
  expect(await findField()).toHaveValue(invitecode);
  // No code is passed, so this only succeeds if the field still holds the first one.
  await submitCode();
  await waitForRoute('OTPScreen', { type: 'claim', token });
});

it('shows the patient if the account already has the record of the code', async () => {
  const { own, invited } = await openInviteCodeScreen();
  // The code belongs to an invited record, but the replaced response returns the token of the
  // account's own record, which triggers the dialog.
  await sandbox.addFault({ path: `${accountPath}/invitecode`, status: 200, body: { result: 1, token: own.token } });
  await submitCode(invited[0]?.invitecode);

  expect(await screen.findByRole('dialog', { name: 'You already have this profile' })).toHaveTextContent('Liza Reyes');
  await press('Close');
  expect(await findField()).toHaveValue('');
});

it('fetches the patient if the store doesn’t contain them, and offers a retry after an error', async () => {
  const { records, accesstoken } = await signIn();
  const { token } = records.own;
  // Logging out empties the store of patients. The access token has to be put back afterwards, so
  // that the modal can still fetch the details.
  act(() => store.dispatch(ActionCreators.Account.logout()));
  act(() => store.dispatch(ActionCreators.Account.updateAccessToken(accesstoken)));
  // The first request for the details fails, so the alert appears, and "Try again" sends the next
  // one.
  await sandbox.addFault({ path: '/api/details', status: 'drop' });
  openScreen(inviteCodeRoutes.modals ?? [], ClaimedInviteCode, { token });

  expect(await screen.findByRole('alert')).toHaveTextContent('The profile could not be loaded');
  await press('Try again');
  expect(await screen.findByText('Liza Reyes')).toBeVisible();
});

describe('the screen for the last characters of a short link', () => {
  const verifyLink = async (linkCode: string) => {
    const input = await screen.findByLabelText('Last characters of your link');
    // One test verifies two codes in the same field, so the previous one must be removed first.
    await userEvent.clear(input);
    await userEvent.type(input, linkCode);
    await press('Verify Link');
  };

  it('shows an error for a doctor’s code, and opens the claim of a new patient record', async () => {
    const { linked } = await openInviteCodeScreen();
    await goTo(ManualLink);
    await verifyLink('cmanalo');
    expect(await screen.findByRole('alert')).toHaveTextContent('seems to be the code for your doctor');
    await verifyLink(linked.linkcode ?? '');
    await waitForRoute('Flow__Accounts/ClaimTokens', { token: linked.token });
  });

  it('shows the patient record if the account already has it', async () => {
    const { own } = await openInviteCodeScreen();
    // Creates a short link that leads to a record the account already has. The token in the
    // target's query identifies the record.
    await sandbox.post('/links', {
      code: 'OWN1',
      target: `${globalThis.tessalineSettings?.publicSiteURL}?token=${own.token}`,
    });
    await goTo(ManualLink);
    await verifyLink('OWN1');
    expect(await screen.findByText('You already have this profile')).toBeVisible();
    await press('See your doctors');
    await waitForRoute('Tabbed/Doctors');
  });
});
