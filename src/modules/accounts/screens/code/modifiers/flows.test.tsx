import { answerCaptcha } from '@test/answerCaptcha';
import { callAPI, captchaPass, lastCode } from '@test/api';
import { control } from '@test/control';
import { goTo, openApp, waitForRoute } from '@test/openApp';
import { openRouteNames, openScreen } from '@test/openScreen';
import { signIn } from '@test/signIn';
import { act, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { storage } from '@/core/storage';
import { ActionCreators } from '@/core/store/ActionCreators';
import { store } from '@/core/store/store';
import { HMODirectStorageKeys } from '@/modules/HMODirect/constants';

import { AccountClaim } from '../../../claims';
import { ScreenNames } from '../../../routeNames';
import { accountRoutes } from '../../../routes';
import { AccountLogin, AccountRegister, AccountUpdateTypeRequest } from '../../../service';

const partnercode = 'zirarira';

const field = (sentTo: string | RegExp = /^Type the 6-digit code sent to/) => screen.findByLabelText(sentTo);
const type = async (code: string) => userEvent.type(await field(), code);
const typeCodeOf = async (contact: string) => {
  await field();
  await type(await act(() => lastCode(contact)));
};

beforeEach(() => act(() => store.dispatch(ActionCreators.System.SystemReset())));

async function claim(params: object = {}) {
  const { records, ...account } = await signIn();
  const { token, patient } = records.invited[0] ?? records.linked;
  await openApp();
  await act(async () => AccountClaim(token, undefined, await captchaPass()));
  await goTo('OTPScreen', { type: 'claim', token, ...params });
  return { ...account, token, contact: patient.mobilenumber };
}

it.each([
  ['the doctor', {}, 'DoctorProfile', { fromClaimScreen: true }],
  ['a booking', { invitetoken: 'i1' }, 'FormScreen', { invitetoken: 'i1', formType: 'BookingAppointment' }],
  ['an appointment', { apptConfirmationToken: 'a1' }, 'Flow__Appointments/ApptConfirmationIntermediary', {}],
  ['a link', { returnURL: '?healthupdateresponseid=h1', invitetoken: 'i1' }, 'profile/healthUpdate', {}],
])('goes on from a claimed record to %s', async (_, params, name, opened) => {
  const { token, contact } = await claim(params);
  expect(await field(new RegExp(`\\+63\\*{6}${contact.slice(-4)}$`))).toHaveFocus();
  await typeCodeOf(contact);
  expect(await screen.findByText('Verifying Profile...')).toBeVisible();
  await waitForRoute(name, opened);
  expect(openRouteNames()).toEqual(['Tabbed', name]);
  expect(store.getState().Account.details.validTokenObjectsByToken).toHaveProperty(token);
});

it.each([
  ['by itself once somebody tells', 'DoctorProfile'],
  ['at a press before that', 'Tabbed/Home'],
])('goes on from a record of which nobody tells whose it is, %s', async (_, end) => {
  const { contact } = await claim();
  await control.fault({ path: '/api/details', status: 500, times: 20 });
  await typeCodeOf(contact);
  const wayOut = await screen.findByRole('button', { name: 'Continue' });
  if (end === 'Tabbed/Home') await userEvent.click(wayOut);
  else await control.delete('/faults');
  await waitForRoute(end);
  await control.delete('/faults');
});

it('finds the record that is claimed already, since only the answer to its code was lost', async () => {
  const { token, contact, accesstoken } = await claim();
  const { verifytoken } = store.getState().Account.codes.claim[token] ?? {};
  const code = await act(() => lastCode(contact));
  await act(() => callAPI('post', '/patient/account/claim/verify', { code, verifytoken }, `Access ${accesstoken}`));
  await type(code);
  await waitForRoute('DoctorProfile');
});

const person = { firstname: 'Ana', lastname: 'Cruz', birthdate: '1999-01-31', email: '', agent: 'mobile' } as const;

async function register(mobilenumber: string, token?: string) {
  await openApp();
  await act(async () => AccountRegister({ ...person, mobilenumber, captchatoken: await captchaPass() }, token));
  await goTo('OTPScreen', { type: 'register', mobilenumber, token });
}

async function askForAnother() {
  const { now } = Date;
  jest.spyOn(Date, 'now').mockImplementation(() => now() + 60_000);
  await userEvent.click(await screen.findByRole('link', { name: 'Resend now' }));
  jest.restoreAllMocks();
  await answerCaptcha();
}

it('registers a number, and stands on home', async () => {
  await register('+639175550201');
  await typeCodeOf('+639175550201');
  await waitForRoute('Tabbed/Home');
  expect(openRouteNames()).toEqual(['Tabbed']);
});

it('signs in with the code of a registration that the patient has left', async () => {
  const number = '+639175550208';
  await register(number);
  await control.fault({ path: '/api/patient/account/login', status: 200, body: { result: 2 } });
  await act(async () => AccountLogin(number, await captchaPass()));
  await goTo('OTPScreen', { type: 'login', mobilenumber: number });
  await typeCodeOf(number);
  await screen.findByText('Logging you in...');
});

it.each([
  ['the code was sent again by itself', '+639175550206', undefined],
  ['another code was asked for', '+639175550207', askForAnother],
])('offers to sign in where the answer to a registration’s code was lost, after %s', async (_, number, goOn) => {
  const path = '/api/patient/account/register/verify';
  await register(number);
  await control.fault({ path, status: 'lost' });
  if (goOn) await control.fault({ path, status: 'drop' });
  await typeCodeOf(number);
  if (goOn) {
    await screen.findByRole('button', { name: 'Try again' });
    await goOn();
  }
  await screen.findByText('This code may have been used already.');
  await userEvent.click(screen.getByRole('button', { name: 'Sign in' }));
  await waitForRoute(ScreenNames.Login);
});

it('asks after a registration for the code of the record whose link led there', async () => {
  const { records } = await control.newAccount();
  await register('+639175550202', records.linked.token);
  await typeCodeOf('+639175550202');
  expect(await screen.findByText(/^Currently setting up profile verification screen/)).toBeVisible();
  await screen.findByLabelText(/\*{6}\d{4}$/);
  await typeCodeOf(records.linked.patient.mobilenumber);
  await waitForRoute('DoctorProfile');
});

it('leads home from a registration that its owner doesn’t want to go on with', async () => {
  const { records } = await control.newAccount();
  await register('+639175550205', records.linked.token);
  await typeCodeOf('+639175550205');
  await screen.findByText(/^Currently setting up profile verification screen/);
  await userEvent.click(screen.getByRole('button', { name: 'Back' }));
  await waitForRoute('Tabbed/Home');
});

it.each([
  ['mobile', 'heard', '+639175550203', 'Mobile No. Verification'],
  ['email', 'heard', 'ana.cruz@mail.example', 'Email Verification'],
  ['email', 'found', 'ana.found@mail.example', 'Email Verification'],
  ['email', 'found at the next try', 'ana.later@mail.example', 'Email Verification'],
] as const)('proves a new %s whose answer is %s, and goes back to the account', async (...given) => {
  const [updateType, answer, value, heading] = given;
  await signIn();
  await openApp();
  const backTo = ScreenNames.AccountProfile;
  await goTo(backTo);
  await act(async () => {
    const captcha = await control.post<{ answer: string }>('/captcha');
    await AccountUpdateTypeRequest(value, updateType, captcha.answer);
  });
  await goTo('OTPScreen', { type: 'updateRequest', updateType, value, backTo });

  expect(await screen.findByText(heading)).toBeVisible();
  expect(screen.queryByText(/Code should arrive|Resend now/)).toBeNull();
  const path = '/api/patient/account';
  if (answer !== 'heard') await control.fault({ path: `${path}/verifyupdate/${updateType}`, status: 'lost' });
  if (answer === 'found at the next try') await control.fault({ path, method: 'GET', status: 400 });
  await typeCodeOf(value);
  await waitForRoute(backTo);
  expect(openRouteNames()).toEqual(['Tabbed', backTo]);
});

/** Asks for a member's code, as the insurer's own screens do. */
async function askMember(type: 'HCMLogin' | 'HCMClaim', credential?: string) {
  const mobilenumber = await act(async () => {
    const { mobilenumber } = await control.newAccount();
    const body = { memberid: `M${mobilenumber.slice(-7)}`, partnercode, captchatoken: await captchaPass() };
    const address = `/patient/hmoregister${type === 'HCMClaim' ? '/claim' : ''}`;
    const reply = await callAPI('post', address, body, credential);
    store.dispatch(ActionCreators.Account.updateGenericAccountTypeData(type, { ...reply, ...body }));
    return mobilenumber;
  });
  await goTo('OTPScreen', { type });
  return mobilenumber;
}

it('signs a health card’s member in, and remembers the insurer', async () => {
  await openApp();
  const contact = await askMember('HCMLogin');
  await field(/your registered contact on your health card membership$/);
  expect(screen.queryByText(/Code should arrive|Resend now/)).toBeNull();
  await typeCodeOf(contact);
  expect(await screen.findByText('Logging you in...')).toBeVisible();
  await waitForRoute('Tabbed/Home');
  expect(openRouteNames()).toEqual(['Tabbed']);
  expect(storage.get(HMODirectStorageKeys.hmoLogin)).toBe(partnercode);
  expect(store.getState().Account.HCMLogin.verifytoken).toBeUndefined();
});

it('links a membership to the account, after a wrong code too', async () => {
  const { accesstoken } = await signIn();
  await openApp();
  await goTo('hmodirect/claim');
  const contact = await askMember('HCMClaim', `Access ${accesstoken}`);
  await type('000000');
  expect(await screen.findByRole('alert')).toHaveTextContent('Invalid code. Please try again.');
  await typeCodeOf(contact);
  expect(await screen.findByText('Successful')).toBeVisible();
  await waitForRoute('Tabbed/Home');
  await screen.findByRole('button', { name: /Rera Doduva/ });
});

const { AccountProfile, Login, Register } = ScreenNames;
const mobilenumber = '+639175550204';

it.each([
  ['a sign-in', Login, { type: 'login', mobilenumber }, Login],
  ['a registration', Register, { type: 'register', mobilenumber }, Login],
  [
    'a new number',
    AccountProfile,
    { type: 'updateRequest', updateType: 'mobile', value: mobilenumber, backTo: AccountProfile },
    AccountProfile,
  ],
  ['a claim', AccountProfile, { type: 'claim', token: 't' }, 'Tabbed/Home'],
])('leads back from the code of %s', async (_, opener, params, name) => {
  if (opener === AccountProfile) await signIn();
  await openApp();
  await goTo(opener);
  const sent = { verifytoken: 'v', mobileverifytoken: 'v' };
  act(() => {
    store.dispatch(ActionCreators.Account.updateLoginData(mobilenumber, sent));
    store.dispatch(ActionCreators.Account.updateRegisterData(mobilenumber, sent));
    store.dispatch(ActionCreators.Account.updateClaimData('t', sent));
    store.dispatch(ActionCreators.Account.updateAccountUpdateRequest(mobilenumber, sent));
  });
  await goTo('OTPScreen', params);
  await field();
  await userEvent.click(screen.getByRole('button', { name: 'Back' }));
  await waitForRoute(name);
});

it.each([
  ['sign-in', { type: 'login', mobilenumber }],
  ['registration', { type: 'register', mobilenumber }],
  ['claim', { type: 'claim', token: 't' }],
  ['new number', { type: 'updateRequest', updateType: 'mobile' }],
  ['membership', { type: 'HCMClaim' }],
  ['purpose', {}],
])('says that no code is any good while there is no %s it could belong to', async (_, params) => {
  openScreen(accountRoutes.openToAll ?? [], 'OTPScreen', params);
  const message = 'The code you entered is invalid.';
  expect(await screen.findByRole('alert')).toHaveTextContent(message);
  await type('123456');
  expect(await screen.findByRole('alert')).toHaveTextContent(message);
});
