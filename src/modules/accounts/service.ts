import { getFirebaseToken } from '@/core/deviceToken';
import { logCrash, logEvent } from '@/core/logging/logging';
import { chooseEnvironment } from '@/core/requests/apiBase';
import { _post } from '@/core/requests/requests';
import { store } from '@/core/store/store';

import { ask } from './ask';
import { type ContactKind, GoodLoginResponses, GoodRegisterResponses, isTestAccount, RESULT_VERIFY } from './constants';
import { ENDPOINTS } from './endpoints';
import { Account } from './slice';
import type { CodeRequest } from './types';

/** The back end refuses some requests with a status of its own in place of a result. */
type WithRefusal = { result?: number; status?: number };
type LoginReply = CodeRequest & WithRefusal & { accesstoken?: string };
type RegisterReply = CodeRequest & WithRefusal & { hasboundapptconfirmation?: boolean };
type VerifyReply = { result?: number; accesstoken?: string };

export type Registration = {
  firstname: string;
  middlename?: string;
  lastname: string;
  birthdate: string;
  email: string;
  mobilenumber: string;
  gender?: number;
  termsandconditions?: boolean;
  privacy?: boolean;
  captchatoken: string;
  agent: 'mobile';
};

const isRefused = ({ result, status }: WithRefusal) => result === undefined && status === -9;

/** Exchanges the answer to a captcha for the token that the next request carries. */
export async function AccountValidate(answer: string): Promise<string> {
  const body = { agent: 'mobile', captchatoken: answer };
  const { token } = await ask<{ token?: string }>(
    'AccountValidate',
    _post(ENDPOINTS.accountValidate, undefined, body, { timeoutSeconds: 35 }),
  );
  if (token) return token;
  logCrash('AccountValidate', 'BAD_RESPONSE')();
  return Promise.reject();
}

/** Asks for a sign-in code; the reply says whether one is on its way. */
export async function AccountLogin(mobilenumber: string, captchatoken: string): Promise<LoginReply> {
  const isTest = isTestAccount(mobilenumber);
  chooseEnvironment(isTest ? 'staging' : 'production');
  const reply = await ask<LoginReply>(
    'Login',
    _post(ENDPOINTS.login, undefined, { mobilenumber, captchatoken, agent: 'mobile' }),
  );
  if (isRefused(reply)) return Promise.reject(reply);
  if (isTest && reply.accesstoken) store.dispatch(Account.updateAccessToken(reply.accesstoken));
  else if (GoodLoginResponses.includes(reply.result)) store.dispatch(Account.updateLoginData(reply));
  return reply;
}

/** Registers a new account; with a patient token, the claim of that record follows the code. */
export async function AccountRegister(registration: Registration, patientToken = ''): Promise<RegisterReply> {
  const reply = await ask<RegisterReply>(
    'Register',
    Promise.resolve().then(() => _post(ENDPOINTS.register(patientToken), undefined, registration)),
  );
  if (isRefused(reply)) return Promise.reject(reply);
  if (reply.hasboundapptconfirmation) logEvent('appt_confirmation_redirect')({ source: 'Token Claimed' });
  if (GoodRegisterResponses.includes(reply.result)) store.dispatch(Account.updateRegisterData(reply));
  if (reply.claimverifytoken && patientToken) {
    store.dispatch(Account.updateClaimData(patientToken, { verifytoken: reply.claimverifytoken, ...reply, result: 1 }));
  }
  return reply;
}

/** Checks a typed code. A good one signs the account in, unless it is only to prove the number. */
export async function AccountVerifyAccess(
  kind: 'login' | 'register',
  code: string,
  verifytoken: string | undefined,
  onlyProve = false,
): Promise<VerifyReply> {
  if (!verifytoken) {
    logCrash('AccountService', 'AccountVerifyAccess')(undefined, [kind, 'empty apparently']);
    return Promise.reject({ message: 'UNKNOWN_CAUSE' });
  }
  const address = kind === 'login' ? ENDPOINTS.loginVerify : ENDPOINTS.registerVerify;
  const reply = await ask<VerifyReply>('AccountVerifyAccess', _post(address, undefined, { code, verifytoken })).catch(
    (failure) => Promise.reject(failure ?? { message: 'UNKNOWN_CAUSE' }),
  );
  if (reply.result === RESULT_VERIFY.SUCCESS && reply.accesstoken && !onlyProve) {
    store.dispatch(Account.updateAccessToken(reply.accesstoken));
  }
  return reply;
}

/** Asks for the code that a new mobile number or e-mail address needs. */
export async function AccountUpdateTypeRequest(
  value: string,
  kind: ContactKind,
  updatetoken: string,
): Promise<CodeRequest> {
  const body = { [kind === 'mobile' ? 'mobilenumber' : 'email']: value, updatetoken };
  const reply = await ask<CodeRequest>(
    'AccountUpdateTypeRequest',
    _post(ENDPOINTS.accountUpdateRequest(kind), undefined, body),
  );
  if (reply.result === undefined) {
    logCrash('AccountUpdateTypeRequest', 'BAD_RESPONSE')(reply);
    return Promise.reject();
  }
  if (reply.result === 1) store.dispatch(Account.updateAccountUpdateRequest(kind, reply.verifytoken ?? ''));
  return reply;
}

export const AccountUpdateTypeVerify = (code: string, verifytoken: string, kind: ContactKind) =>
  ask<{ result?: number }>(
    'AccountUpdateTypeVerify',
    _post(ENDPOINTS.accountUpdateVerify(kind), undefined, { code, verifytoken }),
  );

/** Changes names and birth date. */
export const AccountUpdateRequest = (details: Partial<Registration>) =>
  ask<{ result?: number }>('AccountUpdateRequest', _post(ENDPOINTS.accountUpdate, undefined, details));

export const AccountDelete = () => ask<{ result?: number }>('AccountDelete', _post(ENDPOINTS.accountDelete));

/** Tells the account where this phone can be reached. */
export async function AccountRegisterFCM(): Promise<void> {
  const deviceid = await getFirebaseToken('ACCOUNT_LEVEL', 'ACCOUNT_LEVEL_TOKEN');
  if (!deviceid || !store.getState().Account.accessToken) return;
  await _post(ENDPOINTS.FCMRegister, undefined, { deviceid }).catch(logCrash('AccountFCMRegister'));
}
