import { allowEmpty, path } from '@/core/requests/path';

const registrationSubpaths = ['resend', 'verify'];

/** `patientToken` comes from a link and can be any text, even the name of another endpoint. */
function getRegistrationURL(patientToken = '') {
  const isOtherEndpoint = registrationSubpaths.includes(patientToken);
  const safeToken = isOtherEndpoint ? '' : patientToken;
  return path`/patient/account/register/${allowEmpty(safeToken)}`;
}

export const ENDPOINTS = {
  accountDetails: '/patient/account',
  accountDelete: '/patient/account/unsubscribe',
  login: '/patient/account/login',
  loginResend: '/patient/account/login/resend',
  loginVerify: '/patient/account/login/verify',
  register: getRegistrationURL,
  registerResend: '/patient/account/register/resend',
  registerVerify: '/patient/account/register/verify',
  claim: '/patient/account/claim/request',
  claimResend: '/patient/account/claim/resend',
  claimVerify: '/patient/account/claim/verify',
  claimCheck: '/patient/account/claim/check',
  accountUpdate: '/patient/account/update',
  accountUpdateRequest: (contactType: string) => path`/patient/account/requestupdate/${contactType}`,
  accountUpdateVerify: (contactType: string) => path`/patient/account/verifyupdate/${contactType}`,
  removePatientToken: (token: string) => path`/patient/account/token/${token}`,
  FCMRegister: '/patient/account/registerdevice',
  unverifiedTokens: '/patient/account/unverifiedtokens',
  removeUnverifiedToken: (token: string) => path`/patient/account/unverifiedtokens/${token}`,
  bindUnverifiedToken: '/patient/account/claimbind',
  cancelVerifyTokens: '/patient/account/unverifiedtokens',
};
