import { store } from '@/core/store/store';
import { verificationOptionsPriority } from '@/modules/accounts/components/code/constants';
import { GoodLoginResponses, GoodRegisterResponses, RESULT_ACCOUNT_LOGIN } from '@/modules/accounts/constants';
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

export const wantsCaptcha = (refusal: unknown) => {
  const { status, result } = (refusal ?? {}) as { status?: number; result?: number };
  return status === -9 && result === undefined;
};

/** Has a code sent to the number; tells of which kind it is, or nothing when none went out. */
export async function sendCode(
  mobilenumber: string,
  patient: PatientItems,
  guarded: Guarded,
): Promise<CodeKind | undefined> {
  const { result, verifytoken } = await guarded('hasTriedToLogin', (token) => AccountLogin(mobilenumber, token));
  if (result === RESULT_ACCOUNT_LOGIN.PENDING_MOBILE_VERIF) {
    store.dispatch(Account.updateRegisterData({ mobileverifytoken: verifytoken }));
    return 'register';
  }
  if (result !== RESULT_ACCOUNT_LOGIN.FAILED) return GoodLoginResponses.includes(result) ? 'login' : undefined;

  const registered = await guarded('hasTriedToRegister', (captchatoken) =>
    AccountRegister({
      captchatoken,
      agent: 'mobile',
      mobilenumber,
      firstname: patient.firstname?.value ?? '',
      middlename: patient.middlename?.value ?? undefined,
      lastname: patient.lastname?.value ?? '',
      birthdate: patient.birthdate?.value ?? '',
      gender: patient.sex?.value ?? undefined,
      email: patient.email?.value ?? undefined,
    }),
  );
  return GoodRegisterResponses.includes(registered.result) ? 'register' : undefined;
}

/** What names the code that is on its way, and under which field the store keeps that. */
export function verifyTokenOf(kind: CodeKind) {
  const request = store.getState().Account[kind];
  const byChannel = verificationOptionsPriority.map(({ type }) => `${type}verifytoken` as const);
  const name = (kind === 'register' && byChannel.find((one) => one in request)) || 'verifytoken';
  return { name, token: request[name] } as const;
}
