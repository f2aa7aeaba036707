import { control } from '@test/control';

import { ActionCreators } from '@/core/store/ActionCreators';
import { store } from '@/core/store/store';

import { AccountResendTypeRequest } from './resendCode';

const { updateClaimData, updateLoginData, updateRegisterData } = ActionCreators.Account;
const registered = { result: 3, mobileverifytoken: 'old', claimverifytoken: 'claim' };
const asked = { result: 1, verifytoken: 'old', partialnum: '1234' };

beforeEach(() => {
  store.dispatch(updateLoginData({ result: 2, verifytoken: 'old' }));
  store.dispatch(updateRegisterData(registered));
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
] as const)('keeps of a %s what the reply %j to a resend does not replace', async (kind, body, kept) => {
  await control.fault({ path: `/api/patient/account/${kind}/resend`, status: 200, body });
  await AccountResendTypeRequest(
    kind,
    { patienttoken: 't', captchatoken: 'c', agent: 'mobile' },
    kind === 'register' ? 'mobileverifytoken' : undefined,
  );
  const { Account } = store.getState();
  const { lastUpdated, ...request } = (kind === 'claim' ? Account.claim.t : Account[kind]) ?? {};
  expect(request).toEqual(kept);
});

it('leaves the code alone that was meanwhile asked for another number', async () => {
  const other = { result: 1, verifytoken: 'of another number' };
  await control.fault({
    path: '/api/patient/account/login/resend',
    status: 200,
    body: { result: 1, verifytoken: 'late' },
  });
  const resending = AccountResendTypeRequest('login', { captchatoken: 'c', agent: 'mobile' });
  store.dispatch(updateLoginData(other));
  await resending;
  expect(store.getState().Account.login).toMatchObject(other);
});
