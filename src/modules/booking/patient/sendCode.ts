import type { Problem } from '@/components/widgets/notes/ProblemNote';
import { getAdvice, TRY_LATER } from '@/core/requests/getAdvice';
import { store } from '@/core/store/store';
import { verificationOptionsPriority } from '@/modules/accounts/components/code/constants';
import {
  GoodLoginResponses,
  GoodRegisterResponses,
  RESULT_ACCOUNT_LOGIN,
  RESULT_ACCOUNT_REGISTER,
  TAKEN_CONTACT,
} from '@/modules/accounts/constants';
import { AccountLogin, AccountRegister } from '@/modules/accounts/service';
import { Account } from '@/modules/accounts/slice';

import type { PatientItems } from '../types';

/**
 * The back end can only verify a mobile number with a sign-in code or a registration code. Numbers with an account get
 * a sign-in code, all others a registration code.
 */
export type CodeType = 'login' | 'register';

/** Sends a request with a captcha token. If the back end requires another captcha, shows it and repeats the request. */
export type SendWithCaptcha = <ResponseBody>(
  captchaAction: 'hasTriedToLogin' | 'hasTriedToRegister',
  sendRequest: (captchatoken: string) => Promise<ResponseBody>,
) => Promise<ResponseBody>;

/**
 * Sends a sign-in code or a registration code, and returns which of them was sent. Throws the response if the back end
 * rejects the request.
 */
export async function sendCode(
  mobilenumber: string,
  patient: PatientItems,
  sendWithCaptcha: SendWithCaptcha,
): Promise<CodeType> {
  const response = await sendWithCaptcha('hasTriedToLogin', (captchatoken) => AccountLogin(mobilenumber, captchatoken));
  if (response.result === RESULT_ACCOUNT_LOGIN.PENDING_MOBILE_VERIF) {
    store.dispatch(Account.updateRegisterData(mobilenumber, { mobileverifytoken: response.verifytoken }));
    return 'register';
  }
  if (GoodLoginResponses.includes(response.result)) return 'login';
  const hasNoAccount = response.result === RESULT_ACCOUNT_LOGIN.FAILED;
  if (!hasNoAccount) throw response;
  await sendRegistrationCode(mobilenumber, patient, sendWithCaptcha);
  return 'register';
}

async function sendRegistrationCode(
  mobilenumber: string,
  patient: PatientItems,
  sendWithCaptcha: SendWithCaptcha,
): Promise<void> {
  // The form is prefilled with the email address of the signed-in account. Leave out this address, because the back end
  // rejects it for another account.
  const email = patient.email?.value;
  const isEmailOfAccount = email === store.getState().Account.details.email;
  const emailForNewAccount = isEmailOfAccount ? undefined : email;
  const response = await sendWithCaptcha('hasTriedToRegister', (captchatoken) =>
    AccountRegister({
      captchatoken,
      agent: 'mobile',
      mobilenumber,
      firstname: patient.firstname?.value ?? '',
      middlename: patient.middlename?.value ?? undefined,
      lastname: patient.lastname?.value ?? '',
      birthdate: patient.birthdate?.value ?? '',
      gender: patient.sex?.value ?? undefined,
      email: emailForNewAccount || undefined,
    }),
  );
  if (!GoodRegisterResponses.includes(response.result)) throw response;
}

export function getSendCodeProblem(failure: { result?: number } | undefined): Problem {
  const result = failure?.result;
  if (result === RESULT_ACCOUNT_REGISTER.TAKEN) {
    return { message: TAKEN_CONTACT, advice: 'Please go back and use another email.' };
  }
  const message = 'The code could not be sent.';
  const hasRequestFailed = result === undefined;
  if (hasRequestFailed) return { message, advice: getAdvice(failure) };
  return { message, advice: TRY_LATER };
}

/** Returns the token that identifies the sent code, and the token's field name in the store. */
export function getVerifyToken(codeType: CodeType, mobilenumber: string) {
  const codeData = store.getState().Account.codes[codeType][mobilenumber] ?? {};
  const registrationFields = verificationOptionsPriority.map(({ type }) => `${type}verifytoken` as const);
  const registrationField = registrationFields.find((field) => field in codeData);
  const fieldName = codeType === 'register' && registrationField ? registrationField : 'verifytoken';
  return { fieldName, verifyToken: codeData[fieldName] } as const;
}
