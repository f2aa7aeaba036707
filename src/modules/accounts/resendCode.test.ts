import { sandbox } from '@test/sandbox';

import { ActionCreators } from '@/core/store/ActionCreators';
import { store } from '@/core/store/store';

import { AccountResendTypeRequest } from './resendCode';

const { updateClaimData, updateLoginData, updateRegisterData } = ActionCreators.Account;
const mobilenumber = '+639175550001';
const registerData = { result: 3, mobileverifytoken: 'old', claimverifytoken: 'claim' };
const claimData = { result: 1, verifytoken: 'old', partialnum: '1234' };

beforeEach(() => {
  store.dispatch(updateLoginData(mobilenumber, { result: 2, verifytoken: 'old' }));
  store.dispatch(updateRegisterData(mobilenumber, registerData));
  store.dispatch(updateClaimData('t', claimData));
});

it.each([
  ['login', { result: -1 }, { result: 2, verifytoken: 'old' }],
  ['login', { result: 1, verifytoken: 'new' }, { result: 1, verifytoken: 'new' }],
  ['login', { result: 2 }, { result: 2, verifytoken: 'old' }],
  ['register', { result: 0, verifytoken: '' }, registerData],
  ['register', { result: 1, verifytoken: 'new' }, { ...registerData, mobileverifytoken: 'new' }],
  ['claim', { result: 2, verifytoken: 'none' }, claimData],
  ['claim', { result: 1, claimverifytoken: 'new' }, { ...claimData, verifytoken: 'new' }],
  // The clinic has removed a wrong mobile number, so the new code was sent to the email address.
  [
    'claim',
    { result: 1, verifytoken: 'new', partialemail: 'a***@x' },
    { result: 1, verifytoken: 'new', partialemail: 'a***@x' },
  ],
] as const)('updates the data of a %s code after the response %j', async (codeType, response, expectedData) => {
  await sandbox.addFault({ path: `/api/patient/account/${codeType}/resend`, status: 200, body: response });
  const isClaim = codeType === 'claim';
  await AccountResendTypeRequest(
    codeType,
    { ...(isClaim ? { patienttoken: 't' } : { mobilenumber }), captchatoken: 'c', agent: 'mobile' },
    codeType === 'register' ? 'mobileverifytoken' : undefined,
  );
  const codesOfType = store.getState().Account.codes[codeType];
  const { lastUpdated, ...codeData } = codesOfType[isClaim ? 't' : mobilenumber] ?? {};
  expect(codeData).toEqual(expectedData);
});
