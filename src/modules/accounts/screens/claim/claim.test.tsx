import { answerCaptcha } from '@test/answerCaptcha';
import { control } from '@test/control';
import { goTo, openApp, waitForRoute } from '@test/openApp';
import { openRouteNames, openScreen } from '@test/openScreen';
import { press } from '@test/press';
import { signIn } from '@test/signIn';
import { act, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { ActionCreators } from '@/core/store/ActionCreators';
import { restore } from '@/core/store/restore';
import { store } from '@/core/store/store';
import { modalRoutes } from '@/modules/modals/routes';

import { ScreenNames } from '../../routeNames';
import { accountRoutes } from '../../routes';

const request = '/api/patient/account/claim/request';
const { ClaimTokens, ClaimTokenProfile, ClaimTokensDoctorScreen } = ScreenNames;

beforeEach(() => act(() => store.dispatch(ActionCreators.System.SystemReset())));

/** Opens the app for somebody who has consented to the use of the record that is going to be claimed. */
async function open() {
  const { records } = await signIn();
  const { token } = records.linked;
  act(() => store.dispatch(ActionCreators.DoctorPatientsList.acceptConsent(token)));
  await openApp();
  return { token, records };
}

it('leads to the code after captcha and consent', async () => {
  const { records } = await signIn();
  const { token } = records.linked;
  await openApp();
  await goTo(ClaimTokens, { token, returnURL: 'a link' });
  await answerCaptcha();
  await screen.findByText('Consent Form');
  for (const box of await screen.findAllByRole('checkbox')) await userEvent.click(box);
  await press('Accept');
  await waitForRoute('OTPScreen', { type: 'claim', token, returnURL: 'a link' });
  expect(openRouteNames()).toEqual(['Tabbed', 'OTPScreen']);
});

it('closes without the consent, and asks the back end nothing', async () => {
  const { records } = await signIn();
  await control.delete('/calls');
  await openApp();
  await goTo(ClaimTokens, { token: records.linked.token });
  await answerCaptcha();
  await screen.findByText('Consent Form');
  await press('Back');
  await waitForRoute('Tabbed/Home');
  expect(await control.calls(request)).toEqual([]);
});

it.each([
  [0, 'Failed to verify profile'],
  [-7, 'The profile you are attempting to claim does not have any contact details.'],
  [7, 'Unknown error has occurred.'],
])('says why a record can’t be claimed: %i', async (result, message) => {
  const { token } = await open();
  await control.fault({ path: request, status: 200, body: { result } });
  await goTo(ClaimTokens, { token });
  await answerCaptcha();
  expect(await screen.findByRole('alert')).toHaveTextContent(message);
  await press('Go back');
  await waitForRoute('Tabbed/Home');
});

it('can be tried again after the captcha was left or the connection was lost', async () => {
  const { token } = await open();
  await goTo(ClaimTokens, { token });
  await answerCaptcha('cancel');
  expect(await screen.findByRole('alert')).toHaveTextContent('Failed to verify, please try again.');

  await control.fault({ path: request, status: 'drop' });
  await press('Try again');
  await answerCaptcha();
  expect(await screen.findByRole('alert')).toHaveTextContent('An error has occurred');

  await press('Try again');
  await answerCaptcha();
  await waitForRoute('OTPScreen', { type: 'claim', token });
});

it('shows the record that the account holds already, and claims the one of the next link', async () => {
  const { token, records } = await open();
  act(() => store.dispatch(ActionCreators.DoctorPatientsList.acceptConsent(records.own.token)));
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
])('leads somebody who is signed out on; past a registration: %s', async (bypassRegister, name) => {
  const { signedIn = [], signedOut = [] } = accountRoutes;
  act(() => store.dispatch(ActionCreators.DoctorPatientsList.acceptConsent('record')));
  openScreen([...signedIn, ...signedOut, ...(modalRoutes.modals ?? [])], ClaimTokens, {
    token: 'record',
    bypassRegister,
  });
  await answerCaptcha();
  await waitForRoute(name, { token: 'record' });
});

it('finds nothing without a record', async () => {
  await open();
  await goTo(ClaimTokens);
  expect(screen.getByText('Profile not found.')).toBeVisible();
});

describe('records that an older version of the app left on the phone', () => {
  const doctor = { id: 'd', displayname: 'Dr. Ramon Cruz', patients: { p1: {}, p2: {} } };

  async function openSaved() {
    const { token } = await open();
    const saved = {
      tokenDataSave: { [token]: { doctor: 'd', patient: 'p1' }, gone: { doctor: 'd', patient: 'p2' } },
      doctorsSave: { d: doctor },
      patientsSave: { p1: { name: 'Nena Abad' }, p2: { name: 'Pio Abad' } },
    };
    act(() => store.dispatch(restore({ System: saved })));
    await goTo(ClaimTokensDoctorScreen, { doctorID: 'd', unclaimedProfiles: [token, 'gone', 'unknown'] });
    return token;
  }

  it('tells why one can’t be verified, and deletes it', async () => {
    await openSaved();
    await userEvent.click(await screen.findByText('Pio Abad'));
    act(() => store.dispatch(ActionCreators.DoctorPatientsList.acceptConsent('gone')));
    await press('Verify');
    await answerCaptcha();
    expect(await screen.findByRole('alert')).toHaveTextContent('Your profile no longer exists.');
    expect(openRouteNames()).toEqual(['Tabbed', ClaimTokensDoctorScreen, ClaimTokenProfile]);

    await userEvent.click(screen.getByRole('link', { name: 'Delete Profile' }));
    await waitForRoute(ClaimTokensDoctorScreen);
    expect(screen.queryByText('Pio Abad')).toBeNull();
    await press('Delete Nena Abad');
    await waitForRoute('Tabbed/Home');
    expect(store.getState().System.doctorsSave).toEqual({});
  });

  it('leads from one to its code', async () => {
    const token = await openSaved();
    await userEvent.click(await screen.findByText('Nena Abad'));
    await press('Verify');
    await answerCaptcha();
    await waitForRoute('OTPScreen', { type: 'claim', token });
  });
});
