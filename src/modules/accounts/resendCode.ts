import { typedReply } from '@/core/requests/reported';
import { _post } from '@/core/requests/requests';
import type { RequestOptions } from '@/core/requests/send';
import { store } from '@/core/store/store';

import { LOGCRASH_TAGS, RESULT_LOGIN_RESEND, RESULT_RESEND } from './constants';
import { ENDPOINTS } from './endpoints';
import { codeReply } from './replies';
import { Account } from './slice';
import type { CodeRequest } from './types';

type ResendBody = { mobilenumber?: string; patienttoken?: string; captchatoken: string; agent: 'mobile' };

const addresses = {
  login: ENDPOINTS.loginResend,
  register: ENDPOINTS.registerResend,
  claim: ENDPOINTS.claimResend,
};

/**
 * Asks for another code. Only when one was sent does the pending request change, and then only its verify token and
 * where the code went: the code that came before must stay usable after a refusal.
 */
export async function AccountResendTypeRequest(
  kind: keyof typeof addresses,
  body: ResendBody,
  verifyTokenKey: keyof CodeRequest = 'verifytoken',
  options?: RequestOptions,
): Promise<CodeRequest & { result: number }> {
  const { [kind]: pending } = store.getState().Account;
  const request = _post(addresses[kind], undefined, body, options);
  const reply = await typedReply(LOGCRASH_TAGS.AccountResendTypeRequest, request, codeReply);
  const sent = reply.result === RESULT_RESEND.SUCCESS;
  const { Account: account } = store.getState();
  // Somebody else may have given another number meanwhile. A claim is kept by its record.
  if (kind !== 'claim' && account[kind] !== pending) return reply;

  if (kind === 'login' && (sent || reply.result === RESULT_LOGIN_RESEND.PENDING_MOBILE_VERIF)) {
    store.dispatch(Account.updateLoginData({ ...account.login, ...changed(reply), result: reply.result }));
  } else if (kind === 'register' && sent) {
    store.dispatch(Account.updateRegisterData({ ...account.register, ...changed(reply, verifyTokenKey) }));
  } else if (kind === 'claim' && sent && body.patienttoken) {
    const claim = { ...account.claim[body.patienttoken], ...changed(reply) };
    store.dispatch(Account.updateClaimData(body.patienttoken, claim));
  }
  return reply;
}

function changed(reply: CodeRequest, verifyTokenKey: keyof CodeRequest = 'verifytoken'): CodeRequest {
  const { claimverifytoken, verifytoken = claimverifytoken, partialnum, partialemail } = reply;
  return {
    ...(verifytoken && { [verifyTokenKey]: verifytoken }),
    ...(partialnum && { partialnum }),
    ...(partialemail && { partialemail }),
  };
}
