import { getFirebaseToken } from '@/core/deviceToken';
import { logCrash, logEvent } from '@/core/logging/logging';
import { GetAccessToken } from '@/core/requests/account';
import { setEnvironment } from '@/core/requests/apiBase';
import { ABORT_MESSAGES } from '@/core/requests/constants';
import { parseResponse } from '@/core/requests/parseResponse';
import { _get, _post } from '@/core/requests/requests';
import { sendOnce } from '@/core/requests/sendOnce';
import { isTestAccount } from '@/core/requests/testAccount';
import { resultResponseSchema } from '@/core/schemas/results';
import type { Infer } from '@/core/schemas/schema';
import { store } from '@/core/store/store';
import type { Exact } from '@/core/values';

import {
  ACCOUNT_DELETION,
  type ContactType,
  GoodLoginResponses,
  GoodRegisterResponses,
  LOGCRASH_TAGS,
  NAME,
  RESULT_ACCOUNT_LOGIN,
  RESULT_UPDATE_REQUEST,
  RESULT_VERIFY,
} from './constants';
import { ENDPOINTS } from './endpoints';
import { codeResponseSchema, loginResponseSchema, registerResponseSchema, verifyResponseSchema } from './schemas';
import { Account } from './slice';

export type Person = { firstname: string; middlename?: string | null; lastname: string; birthdate: string };

export type Registration = Person & {
  email?: string | null;
  mobilenumber: string;
  gender?: number;
  termsandconditions?: boolean;
  privacy?: boolean;
  captchatoken: string;
  agent: 'mobile';
};

const captchaRequiredStatus = -9;

/** `rejection` is either the response itself, or a failure whose `data` contains the response. */
export function requiresCaptcha(rejection: unknown): boolean {
  const failure = (rejection ?? {}) as { data?: unknown };
  const response = failure.data === undefined ? failure : failure.data;
  const { result, status } = (response ?? {}) as { result?: number; status?: number };
  return result === undefined && status === captchaRequiredStatus;
}

/**
 * Requests a sign-in code. If an account is already signed in, the code only proves that the patient owns the number.
 */
export async function AccountLogin(mobilenumber: string, captchatoken: string) {
  // If an account is already signed in, its environment and its access token stay unchanged.
  const isSignIn = !GetAccessToken();
  const isTestSignIn = isSignIn && isTestAccount(mobilenumber);
  if (isSignIn) setEnvironment(isTestSignIn ? 'staging' : 'production');
  const request = _post(ENDPOINTS.login, undefined, { mobilenumber, captchatoken, agent: 'mobile' });
  const response = await parseResponse(LOGCRASH_TAGS.Login, request, loginResponseSchema);
  if (requiresCaptcha(response)) return Promise.reject(response);

  const isCodeSent = GoodLoginResponses.includes(response.result);
  if (isCodeSent) store.dispatch(Account.updateLoginData(mobilenumber, response));
  // The test account gets an access token instead of a code.
  const testAccessToken = response.result === RESULT_ACCOUNT_LOGIN.TEST_ACCOUNT && response.accesstoken;
  if (isTestSignIn && testAccessToken) store.dispatch(Account.updateAccessToken(testAccessToken));
  return response;
}

/** Registers a new account. The patient can then add the patient record that `patientToken` identifies. */
export async function AccountRegister<GivenRegistration extends Registration>(
  registration: Exact<Registration, GivenRegistration>,
  patientToken = '',
) {
  const request = _post(ENDPOINTS.register(patientToken), undefined, registration);
  const response = await parseResponse(LOGCRASH_TAGS.Register, request, registerResponseSchema);
  if (requiresCaptcha(response)) return Promise.reject(response);
  if (response.hasboundapptconfirmation) logEvent('appt_confirmation_redirect')({ source: 'Token Claimed' });
  if (GoodRegisterResponses.includes(response.result)) {
    store.dispatch(Account.updateRegisterData(registration.mobilenumber, response));
  }
  if (response.claimverifytoken && patientToken) {
    const verifytoken = response.verifytoken ?? response.claimverifytoken;
    store.dispatch(Account.updateClaimData(patientToken, { ...response, verifytoken }));
  }
  return response;
}

/**
 * Checks the entered code, and signs in if the code is correct. With `isNumberCheck`, the code only proves that the
 * patient owns the mobile number.
 */
export async function AccountVerifyAccess(
  codeType: 'login' | 'register',
  code: string,
  verifytoken: string | undefined,
  isNumberCheck = false,
) {
  if (!verifytoken) {
    logCrash(NAME, LOGCRASH_TAGS.AccountVerifyAccess)(undefined, [codeType, 'no verify token']);
    return Promise.reject({ message: ABORT_MESSAGES.UNKNOWN_CAUSE });
  }
  const url = codeType === 'login' ? ENDPOINTS.loginVerify : ENDPOINTS.registerVerify;
  const request = _post(url, undefined, { code, verifytoken });
  const response = await parseResponse(LOGCRASH_TAGS.AccountVerifyAccess, request, verifyResponseSchema);
  if (response.result === RESULT_VERIFY.SUCCESS && response.accesstoken && !isNumberCheck) {
    store.dispatch(Account.updateAccessToken(response.accesstoken));
  }
  return response;
}

/**
 * Requests a code for a new mobile number or email address. The account stays unchanged until the patient has entered
 * the code.
 */
export async function AccountUpdateTypeRequest(newContact: string, contactType: ContactType, updatetoken: string) {
  const body = { [contactType === 'mobile' ? 'mobilenumber' : 'email']: newContact, updatetoken };
  const request = _post(ENDPOINTS.accountUpdateRequest(contactType), undefined, body);
  const response = await parseResponse(LOGCRASH_TAGS.AccountUpdateTypeRequest, request, codeResponseSchema);
  if (response.result === RESULT_UPDATE_REQUEST.SUCCESS) {
    store.dispatch(Account.updateAccountUpdateRequest(newContact, response));
  }
  return response;
}

export const AccountUpdateTypeVerify = (code: string, verifytoken: string, contactType: ContactType) => {
  const request = _post(ENDPOINTS.accountUpdateVerify(contactType), undefined, { code, verifytoken });
  return parseResponse(LOGCRASH_TAGS.AccountUpdateTypeVerify, request, resultResponseSchema);
};

/** Changes the name and birth date of the account's owner. */
export const AccountUpdateRequest = <GivenPerson extends Person>(person: Exact<Person, GivenPerson>) => {
  const request = _post(ENDPOINTS.accountUpdate, undefined, person);
  return parseResponse(LOGCRASH_TAGS.AccountUpdateRequest, request, resultResponseSchema);
};

/** After the response to a deletion was lost, checks whether the account still exists. */
const checkIsAccountDeleted = (): Promise<boolean> =>
  _get(ENDPOINTS.accountDetails).then(
    () => false,
    (failure) => {
      // Here, status 403 means that the account was deleted, not that the session has expired.
      if (failure.status === 403) return true;
      throw failure;
    },
  );

export const AccountDelete = () =>
  sendOnce<Infer<typeof resultResponseSchema>>({
    requestKind: ACCOUNT_DELETION,
    send: () => parseResponse(LOGCRASH_TAGS.AccountDelete, _post(ENDPOINTS.accountDelete), resultResponseSchema),
    async findExistingEntries() {
      const isDeleted = await checkIsAccountDeleted();
      if (!isDeleted) return [];
      // `sendOnce` returns this value instead of the lost response.
      const successResponse = { result: 1 };
      return [{ returnValue: successResponse }];
    },
  });

/** Registers this phone for the account's push notifications. */
export async function AccountRegisterFCM(): Promise<void> {
  const errorReportLabel = 'ACCOUNT_LEVEL';
  // If the phone has no push token, the back end gets this text instead.
  const placeholderToken = 'ACCOUNT_LEVEL_TOKEN';
  const pushToken = await getFirebaseToken(errorReportLabel, placeholderToken);
  if (!GetAccessToken()) return;
  const request = _post(ENDPOINTS.FCMRegister, undefined, { deviceid: pushToken });
  await request.catch(logCrash(LOGCRASH_TAGS.AccountFCMRegister));
}
