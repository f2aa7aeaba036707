import { allowEmpty, path } from '@/core/requests/path';

/** They stand where a registration names its patient record: a link with such a "record" would lead to them. */
const otherCalls = ['resend', 'verify'];

export const ENDPOINTS = {
  accountDetails: '/patient/account',
  accountDelete: '/patient/account/unsubscribe',
  login: '/patient/account/login',
  loginResend: '/patient/account/login/resend',
  loginVerify: '/patient/account/login/verify',
  register: (token = '') => path`/patient/account/register/${allowEmpty(otherCalls.includes(token) ? '' : token)}`,
  registerResend: '/patient/account/register/resend',
  registerVerify: '/patient/account/register/verify',
  claim: '/patient/account/claim/request',
  claimResend: '/patient/account/claim/resend',
  claimVerify: '/patient/account/claim/verify',
  claimCheck: '/patient/account/claim/check',
  accountUpdate: '/patient/account/update',
  accountUpdateRequest: (kind: string) => path`/patient/account/requestupdate/${kind}`,
  accountUpdateVerify: (kind: string) => path`/patient/account/verifyupdate/${kind}`,
  removePatientToken: (token: string) => path`/patient/account/token/${token}`,
  FCMRegister: '/patient/account/registerdevice',
  unverifiedTokens: '/patient/account/unverifiedtokens',
  removeUnverifiedToken: (token: string) => path`/patient/account/unverifiedtokens/${token}`,
  bindUnverifiedToken: '/patient/account/claimbind',
  cancelVerifyTokens: '/patient/account/unverifiedtokens',
};
