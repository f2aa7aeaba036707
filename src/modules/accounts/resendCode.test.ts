import { control } from '@test/control';

import { ActionCreators } from '@/core/store/ActionCreators';
import { store } from '@/core/store/store';

import { AccountResendTypeRequest } from './resendCode';

const { updateClaimData, updateLoginData, updateRegisterData } = ActionCreators.Account;
const mobilenumber = '+639175550001';
const registered = { result: 3, mobileverifytoken: 'old', claimverifytoken: 'claim' };
const asked = { result: 1, verifytoken: 'old', partialnum: '1234' };

beforeEach(() => {
  store.dispatch(updateLoginData(mobilenumber, { result: 2, verifytoken: 'old' }));
  store.dispatch(updateRegisterData(mobilenumber, registered));
  store.dispatch(updateClaimData('t', asked));
});

it.each([
  ['login', { result: -1 }, { result: 2, verifytoken: 'old' }],
  ['login', { result: 1, verifytoken: 'new' }, { result: 1, verifytoken: 'new' }],
  ['login', { result: 2 }, { result: 2, verifytoken: 'old' }],
  ['register', { result: 0, verifytoken: '' }, registered],
  ['register', { result: 1, verifytoken: 'new' }, { ...registered, mobileverifytoken: 'new' }],
  ['claim', { result: 2, verifytoken: 'none' }, asked],
  ['claim', { result: 1, claimverifytoken: 'new' }, { ...asked, verifytoken: 'new' }],
  // The clinic has taken a wrong number out.
  [
    'claim',
    { result: 1, verifytoken: 'new', partialemail: 'a***@x' },
    { result: 1, verifytoken: 'new', partialemail: 'a***@x' },
  ],
] as const)('keeps of a %s what the reply %j to a resend does not replace', async (kind, body, kept) => {
  await control.fault({ path: `/api/patient/account/${kind}/resend`, status: 200, body });
  const about = kind === 'claim' ? { patienttoken: 't' } : { mobilenumber };
  await AccountResendTypeRequest(
    kind,
    { ...about, captchatoken: 'c', agent: 'mobile' },
    kind === 'register' ? 'mobileverifytoken' : undefined,
  );
  const { lastUpdated, ...request } = store.getState().Account.codes[kind][Object.values(about)[0]] ?? {};
  expect(request).toEqual(kept);
});
