import { answerCaptcha } from '@test/answerCaptcha';
import { goTo, openApp, waitForRoute } from '@test/openApp';
import { getOpenRouteNames, openScreen } from '@test/openScreen';
import { press } from '@test/press';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { act, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { ActionCreators } from '@/core/store/ActionCreators';
import { restore } from '@/core/store/restore';
import { store } from '@/core/store/store';
import { modalRoutes } from '@/modules/modals/routes';

import { ScreenNames } from '../../routeNames';
import { accountRoutes } from '../../routes';

const claimPath = '/api/patient/account/claim/request';
const { ClaimTokens, ClaimTokenProfile, ClaimTokensDoctorScreen } = ScreenNames;

const acceptConsent = (token: string) =>
  act(() => store.dispatch(ActionCreators.DoctorPatientsList.acceptConsent(token)));

beforeEach(() => act(() => store.dispatch(ActionCreators.System.SystemReset())));

/** Opens the app for a patient who has already consented to claiming the record with the returned token. */
async function openAppWithConsent() {
  const { records } = await signIn();
  const { token } = records.linked;
  acceptConsent(token);
  await openApp();
  return { token, records };
}

it('opens the screen for the code after the captcha and the consent', async () => {
  const { records } = await signIn();
  const { token } = records.linked;
  await openApp();
  await goTo(ClaimTokens, { token, returnURL: 'a link' });
  await answerCaptcha();
  await screen.findByText('Consent Form');
  for (const checkbox of await screen.findAllByRole('checkbox')) await userEvent.click(checkbox);
  await press('Accept');
  await waitForRoute('OTPScreen', { type: 'claim', token, returnURL: 'a link' });
  expect(getOpenRouteNames()).toEqual(['Tabbed', 'OTPScreen']);
});

it('closes without a request if the patient denies the consent', async () => {
  const { records } = await signIn();
  await sandbox.delete('/calls');
  await openApp();
  await goTo(ClaimTokens, { token: records.linked.token });
  await answerCaptcha();
  await screen.findByText('Consent Form');
  await press('Back');
  await waitForRoute('Tabbed/Home');
  expect(await sandbox.getRequests(claimPath)).toEqual([]);
});

it.each([
  [0, 'Failed to verify profile'],
  [-7, 'The profile you are attempting to claim does not have any contact details.'],
  [7, 'Unknown error has occurred.'],
])('shows why a patient record can’t be claimed after the result %i', async (result, message) => {
  const { token } = await openAppWithConsent();
  await sandbox.addFault({ path: claimPath, status: 200, body: { result } });
  await goTo(ClaimTokens, { token });
  await answerCaptcha();
  expect(await screen.findByRole('alert')).toHaveTextContent(message);
  await press('Go back');
  await waitForRoute('Tabbed/Home');
});

it('lets the patient try again after closing the captcha or after an outage', async () => {
  const { token } = await openAppWithConsent();
  await goTo(ClaimTokens, { token });
  await answerCaptcha('cancel');
  expect(await screen.findByRole('alert')).toHaveTextContent('Failed to verify, please try again.');

  await sandbox.addFault({ path: claimPath, status: 'drop' });
  await press('Try again');
  await answerCaptcha();
  expect(await screen.findByRole('alert')).toHaveTextContent('An error has occurred');

  await press('Try again');
  await answerCaptcha();
  await waitForRoute('OTPScreen', { type: 'claim', token });
});

it('shows a patient record that the account already has, and then claims the record of another link', async () => {
  const { token, records } = await openAppWithConsent();
  acceptConsent(records.own.token);
  await goTo(ClaimTokens, { token: records.own.token });
  await answerCaptcha();
  expect(await screen.findByText('You already have this profile')).toBeVisible();
  expect(await screen.findByText('Patient')).toBeVisible();

  await goTo(ClaimTokens, { token });
  await answerCaptcha();
  await waitForRoute('OTPScreen', { token });
});

it.each([
  [true, ScreenNames.Login],
  [false, ScreenNames.Register],
])('with bypassRegister %s, opens %s if the patient is signed out', async (bypassRegister, nextRouteName) => {
  const { signedIn = [], signedOut = [] } = accountRoutes;
  acceptConsent('record');
  openScreen([...signedIn, ...signedOut, ...(modalRoutes.modals ?? [])], ClaimTokens, {
    token: 'record',
    bypassRegister,
  });
  await answerCaptcha();
  await waitForRoute(nextRouteName, { token: 'record' });
});

it('shows an error without a token', async () => {
  await openAppWithConsent();
  await goTo(ClaimTokens);
  expect(screen.getByText('Profile not found.')).toBeVisible();
});

describe('patient records that were saved by an older version of the app', () => {
  const doctor = { id: 'd', displayname: 'Dr. Ramon Cruz', patients: { p1: {}, p2: {} } };

  /** Only the record with the returned token still exists. */
  async function openSavedRecords() {
    const { token } = await openAppWithConsent();
    const savedSystem = {
      tokenDataSave: { [token]: { doctor: 'd', patient: 'p1' }, deleted: { doctor: 'd', patient: 'p2' } },
      doctorsSave: { d: doctor },
      patientsSave: { p1: { name: 'Nena Abad' }, p2: { name: 'Pio Abad' } },
    };
    act(() => store.dispatch(restore({ System: savedSystem })));
    await goTo(ClaimTokensDoctorScreen, { doctorID: 'd', unclaimedProfiles: [token, 'deleted', 'unknown'] });
    return token;
  }

  it('shows why a record can’t be claimed, and deletes records', async () => {
    await openSavedRecords();
    await userEvent.click(await screen.findByText('Pio Abad'));
    acceptConsent('deleted');
    await press('Verify');
    await answerCaptcha();
    expect(await screen.findByRole('alert')).toHaveTextContent('Your profile no longer exists.');
    expect(getOpenRouteNames()).toEqual(['Tabbed', ClaimTokensDoctorScreen, ClaimTokenProfile]);

    await userEvent.click(screen.getByRole('link', { name: 'Delete Profile' }));
    await waitForRoute(ClaimTokensDoctorScreen);
    expect(screen.queryByText('Pio Abad')).toBeNull();
    await press('Delete Nena Abad');
    await waitForRoute('Tabbed/Home');
    expect(store.getState().System.doctorsSave).toEqual({});
  });

  it('opens the screen for the code of a record', async () => {
    const token = await openSavedRecords();
    await userEvent.click(await screen.findByText('Nena Abad'));
    await press('Verify');
    await answerCaptcha();
    await waitForRoute('OTPScreen', { type: 'claim', token });
  });
});
