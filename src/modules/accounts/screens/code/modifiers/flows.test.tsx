/*
 * Runs the code screen inside the app against a sandbox back end, from requesting a code to the
 * screen that opens afterwards. Helpers first request a code, which puts its verify token into the
 * store, and only then open "OTPScreen", because the setups read that token when they start. The
 * tests then type the code that the sandbox sent and check the route. Injected failures on single
 * API paths imitate outages and lost responses, and the last tests cover going back and opening
 * the screen without a requested code.
 */
import { answerCaptcha } from '@test/answerCaptcha';
import { callAPI, fetchCaptchaToken, fetchLastCode } from '@test/api';
import { goTo, openApp, waitForRoute } from '@test/openApp';
import { getOpenRouteNames, openScreen } from '@test/openScreen';
import { sandbox } from '@test/sandbox';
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

const findInput = (label: string | RegExp = /^Type the 6-digit code sent to/) => screen.findByLabelText(label);
const typeCode = async (code: string) => userEvent.type(await findInput(), code);
/** Types the latest code that was sent to this mobile number or email address. */
const typeLastCode = async (contact: string) => {
  // Waits for the screen first, so that the code is fetched only when there is an input to type it
  // into.
  await findInput();
  await typeCode(await act(() => fetchLastCode(contact)));
};

// Verify tokens live in the store, so one left by an earlier test could let a setup succeed that
// should fail.
beforeEach(() => act(() => store.dispatch(ActionCreators.System.SystemReset())));

/** Claims a patient record and opens the screen for the code. `contact` is the mobile number that gets the code. */
async function openClaim(params: object = {}) {
  const { records, ...account } = await signIn();
  // Prefers an invited record and falls back on the linked one if the account has no invitation.
  const { token, patient } = records.invited[0] ?? records.linked;
  await openApp();
  await act(async () => AccountClaim(token, undefined, await fetchCaptchaToken()));
  await goTo('OTPScreen', { type: 'claim', token, ...params });
  return { ...account, token, contact: patient.mobilenumber };
}

// The last row passes both a link and an invite token, which shows that the link takes precedence.
// The first row passes neither and gets the default, the doctor's profile.
it.each([
  ['the doctor', {}, 'DoctorProfile', { fromClaimScreen: true }],
  ['a booking', { invitetoken: 'i1' }, 'FormScreen', { invitetoken: 'i1', formType: 'BookingAppointment' }],
  ['an appointment', { apptConfirmationToken: 'a1' }, 'Flow__Appointments/ApptConfirmationIntermediary', {}],
  ['a link', { returnURL: '?healthupdateresponseid=h1', invitetoken: 'i1' }, 'profile/healthUpdate', {}],
])('opens %s after a claim', async (_, claimParams, nextRouteName, nextParams) => {
  const { token, contact } = await openClaim(claimParams);
  // For a contact that ends in 0203, the label has to end in "+63******0203".
  expect(await findInput(new RegExp(`\\+63\\*{6}${contact.slice(-4)}$`))).toHaveFocus();
  await typeLastCode(contact);
  expect(await screen.findByText('Verifying Profile...')).toBeVisible();
  await waitForRoute(nextRouteName, nextParams);
  // "OTPScreen" must be gone from the stack, so that going back from the new screen doesn't return
  // to a used code.
  expect(getOpenRouteNames()).toEqual(['Tabbed', nextRouteName]);
  expect(store.getState().Account.details.validTokenObjectsByToken).toHaveProperty(token);
});

it.each([
  ['opens the doctor’s profile as soon as the doctor can be fetched', 'DoctorProfile'],
  ['lets the patient continue without the doctor’s details', 'Tabbed/Home'],
])('%s after a claim', async (_, nextRouteName) => {
  const { contact } = await openClaim();
  // Enough failures to outlast the automatic retries while the test looks for the button. The
  // first failed fetch already shows it, without the five-second wait.
  await sandbox.addFault({ path: '/api/details', status: 500, times: 20 });
  await typeLastCode(contact);
  const exitButton = await screen.findByRole('button', { name: 'Continue' });
  // Either the patient gives up waiting, or the outage ends and the next retry opens the doctor's
  // profile by itself.
  if (nextRouteName === 'Tabbed/Home') await userEvent.click(exitButton);
  else await sandbox.delete('/faults');
  await waitForRoute(nextRouteName);
  // Removes the failures that weren't used up, so that they can't reach a later test.
  await sandbox.delete('/faults');
});

it('completes a claim if the code was already accepted, but the response was lost', async () => {
  const { token, contact, accesstoken } = await openClaim();
  const { verifytoken } = store.getState().Account.codes.claim[token] ?? {};
  const code = await act(() => fetchLastCode(contact));
  // Uses up the code behind the app's back: the record is added, but the app never sees the
  // response. The code typed next is therefore a repeat, and the claim can only succeed by finding
  // the access token on the record.
  await act(() => callAPI('post', '/patient/account/claim/verify', { code, verifytoken }, `Access ${accesstoken}`));
  await typeCode(code);
  await waitForRoute('DoctorProfile');
});

const person = { firstname: 'Ana', lastname: 'Cruz', birthdate: '1999-01-31', email: '', agent: 'mobile' } as const;

async function openRegistration(mobilenumber: string, patientToken?: string) {
  await openApp();
  // Passing a patient token ties the registration to a record, which is what makes a second code
  // necessary later.
  await act(async () =>
    AccountRegister({ ...person, mobilenumber, captchatoken: await fetchCaptchaToken() }, patientToken),
  );
  await goTo('OTPScreen', { type: 'register', mobilenumber, token: patientToken });
}

async function resendCode() {
  // Keeps the real function before it is replaced; calling Date.now inside the mock would call the
  // mock itself without end.
  const { now: getRealTime } = Date;
  // Moves the clock one minute ahead instead of waiting for the resend link.
  jest.spyOn(Date, 'now').mockImplementation(() => getRealTime() + 60_000);
  await userEvent.click(await screen.findByRole('link', { name: 'Resend now' }));
  // The real clock is back before the captcha is answered, so only the click sees the shifted
  // time.
  jest.restoreAllMocks();
  await answerCaptcha();
}

it('opens the home tab after a registration', async () => {
  await openRegistration('+639175550201');
  await typeLastCode('+639175550201');
  await waitForRoute('Tabbed/Home');
  expect(getOpenRouteNames()).toEqual(['Tabbed']);
});

it('accepts the code of a registration for the sign-in, if the patient has left the registration', async () => {
  const registeredNumber = '+639175550208';
  await openRegistration(registeredNumber);
  // This reply carries no verify token, so the sign-in has to fall back on the mobile verify token
  // that the registration stored for the same number.
  await sandbox.addFault({ path: '/api/patient/account/login', status: 200, body: { result: 2 } });
  await act(async () => AccountLogin(registeredNumber, await fetchCaptchaToken()));
  await goTo('OTPScreen', { type: 'login', mobilenumber: registeredNumber });
  await typeLastCode(registeredNumber);
  await screen.findByText('Logging you in...');
});

it.each([
  ['the code was checked again automatically', '+639175550206', false],
  ['the patient has requested another code', '+639175550207', true],
])('suggests signing in if the response to a registration’s code was lost and %s', async (...testCase) => {
  const [, registeredNumber, shouldResend] = testCase;
  const verifyPath = '/api/patient/account/register/verify';
  await openRegistration(registeredNumber);
  await sandbox.addFault({ path: verifyPath, status: 'lost' });
  // The second failure hits the repeated check too, so the screen offers "Try again" and the
  // patient has time to request another code.
  if (shouldResend) await sandbox.addFault({ path: verifyPath, status: 'drop' });
  await typeLastCode(registeredNumber);
  if (shouldResend) {
    await screen.findByRole('button', { name: 'Try again' });
    await resendCode();
  }
  await screen.findByText('This code may have been used already.');
  await userEvent.click(screen.getByRole('button', { name: 'Sign in' }));
  await waitForRoute(ScreenNames.Login);
});

it('asks for the code of a claim after a registration that was opened by a patient record’s link', async () => {
  const { records } = await sandbox.createAccount();
  await openRegistration('+639175550202', records.linked.token);
  await typeLastCode('+639175550202');
  expect(await screen.findByText(/^Currently setting up profile verification screen/)).toBeVisible();
  // The label with the masked number belongs to the code of the claim. Typing before it appears
  // could put the second code into the first screen's input.
  await screen.findByLabelText(/\*{6}\d{4}$/);
  // The second code goes to the contact of the patient record, not to the number that was just
  // registered.
  await typeLastCode(records.linked.patient.mobilenumber);
  await waitForRoute('DoctorProfile');
});

it('opens the home tab if the patient goes back instead of continuing with the claim', async () => {
  const { records } = await sandbox.createAccount();
  await openRegistration('+639175550205', records.linked.token);
  await typeLastCode('+639175550205');
  await screen.findByText(/^Currently setting up profile verification screen/);
  // Pressed while the success message is still shown, before the claim takes over the screen. The
  // registration is already complete by then, so the patient lands on the home tab and not on the
  // sign-in.
  await userEvent.click(screen.getByRole('button', { name: 'Back' }));
  await waitForRoute('Tabbed/Home');
});

it.each([
  ['mobile', 'arrives', '+639175550203', 'Mobile No. Verification'],
  ['email', 'arrives', 'ana.cruz@mail.example', 'Email Verification'],
  ['email', 'is lost', 'ana.found@mail.example', 'Email Verification'],
  ['email', 'is lost and the first check fails', 'ana.later@mail.example', 'Email Verification'],
] as const)('changes the %s and returns to the profile if the response %s', async (...testCase) => {
  const [updateType, responseStatus, newContact, heading] = testCase;
  await signIn();
  await openApp();
  const backTo = ScreenNames.AccountProfile;
  await goTo(backTo);
  await act(async () => {
    const captcha = await sandbox.post<{ answer: string }>('/captcha');
    await AccountUpdateTypeRequest(newContact, updateType, captcha.answer);
  });
  await goTo('OTPScreen', { type: 'updateRequest', updateType, value: newContact, backTo });

  expect(await screen.findByText(heading)).toBeVisible();
  // A new contact offers no resending. The heading is awaited first, because queryByText doesn't
  // wait and would also pass on a screen that hasn't rendered.
  expect(screen.queryByText(/Code should arrive|Resend now/)).toBeNull();
  const path = '/api/patient/account';
  // Both "is lost" rows lose the response to the code. The last row also makes a request for the
  // account fail, so one failed check must not end the flow.
  if (responseStatus !== 'arrives')
    await sandbox.addFault({ path: `${path}/verifyupdate/${updateType}`, status: 'lost' });
  if (responseStatus === 'is lost and the first check fails')
    await sandbox.addFault({ path, method: 'GET', status: 400 });
  await typeLastCode(newContact);
  await waitForRoute(backTo);
  // The profile appears once: the flow returns to the open screen instead of adding another on
  // top.
  expect(getOpenRouteNames()).toEqual(['Tabbed', backTo]);
});

/** Requests a code with a health card, and opens the screen for it. Returns the mobile number that gets the code. */
async function openMemberCode(type: 'HCMLogin' | 'HCMClaim', credential?: string) {
  const contact = await act(async () => {
    const { mobilenumber } = await sandbox.createAccount();
    // The member ID comes from the account's own number, so it differs between accounts:
    // +639175550203 gives M5550203.
    const body = { memberid: `M${mobilenumber.slice(-7)}`, partnercode, captchatoken: await fetchCaptchaToken() };
    const path = type === 'HCMClaim' ? '/patient/hmoregister/claim' : '/patient/hmoregister';
    const response = await callAPI('post', path, body, credential);
    // Stores what the card form would have left behind. The setups need the verify token from the
    // response as well as the partner code and member ID from the body.
    store.dispatch(ActionCreators.Account.updateGenericAccountTypeData(type, { ...response, ...body }));
    return mobilenumber;
  });
  await goTo('OTPScreen', { type });
  return contact;
}

it('signs in with a health card, and saves the insurer', async () => {
  await openApp();
  const contact = await openMemberCode('HCMLogin');
  await findInput(/your registered contact on your health card membership$/);
  expect(screen.queryByText(/Code should arrive|Resend now/)).toBeNull();
  await typeLastCode(contact);
  expect(await screen.findByText('Logging you in...')).toBeVisible();
  await waitForRoute('Tabbed/Home');
  expect(getOpenRouteNames()).toEqual(['Tabbed']);
  expect(storage.get(HMODirectStorageKeys.hmoLogin)).toBe(partnercode);
  // The used verify token must not stay in the store after the sign-in.
  expect(store.getState().Account.HCMLogin.verifytoken).toBeUndefined();
});

it('adds a membership to the account, also after a wrong code', async () => {
  const { accesstoken } = await signIn();
  await openApp();
  await goTo('hmodirect/claim');
  // Adding a membership changes an existing account, so this request carries the access token,
  // unlike the one for signing in.
  const contact = await openMemberCode('HCMClaim', `Access ${accesstoken}`);
  await typeCode('000000');
  expect(await screen.findByRole('alert')).toHaveTextContent('Invalid code. Please try again.');
  // The wrong attempt must leave the verify token usable, as no new code is requested in between.
  await typeLastCode(contact);
  expect(await screen.findByText('Successful')).toBeVisible();
  await waitForRoute('Tabbed/Home');
  // The insurer's button depends on the account details that are fetched again after the code is
  // accepted.
  await screen.findByRole('button', { name: /Rera Doduva/ });
});

const { AccountProfile, Login, Register } = ScreenNames;
const mobilenumber = '+639175550204';

// Columns: the case, the screen that was open before, the parameters of the code screen and the
// screen expected after going back. A registration leads to the sign-in rather than back to its
// form, and a claim to the home tab rather than to the profile.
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
])('goes back from the code of %s', async (_, previousRouteName, params, expectedRouteName) => {
  if (previousRouteName === AccountProfile) await signIn();
  await openApp();
  await goTo(previousRouteName);
  // One object serves different setups: a sign-in and a claim look for "verifytoken", a
  // registration for "mobileverifytoken".
  const codeData = { verifytoken: 'v', mobileverifytoken: 'v' };
  act(() => {
    store.dispatch(ActionCreators.Account.updateLoginData(mobilenumber, codeData));
    store.dispatch(ActionCreators.Account.updateRegisterData(mobilenumber, codeData));
    store.dispatch(ActionCreators.Account.updateClaimData('t', codeData));
    store.dispatch(ActionCreators.Account.updateAccountUpdateRequest(mobilenumber, codeData));
  });
  await goTo('OTPScreen', params);
  await findInput();
  await userEvent.click(screen.getByRole('button', { name: 'Back' }));
  await waitForRoute(expectedRouteName);
});

// The store was just reset, so no verify token exists for these parameters. The last row doesn't
// even say what the code is for.
it.each([
  ['sign-in', { type: 'login', mobilenumber }],
  ['registration', { type: 'register', mobilenumber }],
  ['claim', { type: 'claim', token: 't' }],
  ['new number', { type: 'updateRequest', updateType: 'mobile' }],
  ['membership', { type: 'HCMClaim' }],
  ['purpose', {}],
])('shows an error for every code if none was requested for a %s', async (_, params) => {
  openScreen(accountRoutes.openToAll ?? [], 'OTPScreen', params);
  // The patient sees this general text, whichever setup error lies behind it.
  const errorMessage = 'The code you entered is invalid.';
  expect(await screen.findByRole('alert')).toHaveTextContent(errorMessage);
  // Typing a full code must neither clear the error nor lead anywhere, since there is no token to
  // check it with.
  await typeCode('123456');
  expect(await screen.findByRole('alert')).toHaveTextContent(errorMessage);
});
