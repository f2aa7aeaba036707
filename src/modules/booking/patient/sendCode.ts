import type { Problem } from '@/components/widgets/notes/ProblemNote';
import { adviceFor, TRY_LATER } from '@/core/requests/adviceFor';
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

/** A number gets its code as for signing in, or, where it has no account, as for registering. */
export type CodeKind = 'login' | 'register';

/** Sends a request, and once more with another captcha where the back end wants that. */
export type Guarded = <Reply>(
  action: 'hasTriedToLogin' | 'hasTriedToRegister',
  send: (captchatoken: string) => Promise<Reply>,
) => Promise<Reply>;

/** Has a code sent to the number, and tells of which kind it is. A refusal is thrown. */
export async function sendCode(mobilenumber: string, patient: PatientItems, guarded: Guarded): Promise<CodeKind> {
  const reply = await guarded('hasTriedToLogin', (token) => AccountLogin(mobilenumber, token));
  if (reply.result === RESULT_ACCOUNT_LOGIN.PENDING_MOBILE_VERIF) {
    store.dispatch(Account.updateRegisterData(mobilenumber, { mobileverifytoken: reply.verifytoken }));
    return 'register';
  }
  if (GoodLoginResponses.includes(reply.result)) return 'login';
  if (reply.result !== RESULT_ACCOUNT_LOGIN.FAILED) throw reply;
  await register(mobilenumber, patient, guarded);
  return 'register';
}

async function register(mobilenumber: string, patient: PatientItems, guarded: Guarded): Promise<void> {
  // The form begins with the details of the account's owner, whose address can't belong to a second account.
  const email = patient.email?.value;
  const isOwnersEmail = email === store.getState().Account.details.email;
  const reply = await guarded('hasTriedToRegister', (captchatoken) =>
    AccountRegister({
      captchatoken,
      agent: 'mobile',
      mobilenumber,
      firstname: patient.firstname?.value ?? '',
      middlename: patient.middlename?.value ?? undefined,
      lastname: patient.lastname?.value ?? '',
      birthdate: patient.birthdate?.value ?? '',
      gender: patient.sex?.value ?? undefined,
      email: (!isOwnersEmail && email) || undefined,
    }),
  );
  if (!GoodRegisterResponses.includes(reply.result)) throw reply;
}

/** Why no code went out. */
export function problemWith(failure: { result?: number } | undefined): Problem {
  const result = failure?.result;
  return result === RESULT_ACCOUNT_REGISTER.TAKEN
    ? { message: TAKEN_CONTACT, advice: 'Please go back and use another email.' }
    : { message: 'The code could not be sent.', advice: result === undefined ? adviceFor(failure) : TRY_LATER };
}

/** What names the code that is on its way, and under which field the store keeps that. */
export function verifyTokenOf(kind: CodeKind, mobilenumber: string) {
  const request = store.getState().Account.codes[kind][mobilenumber] ?? {};
  const byChannel = verificationOptionsPriority.map(({ type }) => `${type}verifytoken` as const);
  const name = (kind === 'register' && byChannel.find((one) => one in request)) || 'verifytoken';
  return { name, token: request[name] } as const;
}
