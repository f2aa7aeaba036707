import { parseResponse } from '@/core/requests/parseResponse';
import { _post } from '@/core/requests/requests';
import type { RequestOptions } from '@/core/requests/send';
import { store } from '@/core/store/store';

import { LOGCRASH_TAGS, RESULT_LOGIN_RESEND, RESULT_RESEND } from './constants';
import { ENDPOINTS } from './endpoints';
import { codeResponseSchema } from './schemas';
import { actionMap } from './slice';
import type { CodeRequest } from './types';

type ResendBody = { mobilenumber?: string; patienttoken?: string; captchatoken: string; agent: 'mobile' };

const addresses = {
  login: ENDPOINTS.loginResend,
  register: ENDPOINTS.registerResend,
  claim: ENDPOINTS.claimResend,
};

/** Asks for another code. One that came before stays usable after a refusal. */
export async function AccountResendTypeRequest(
  kind: keyof typeof addresses,
  body: ResendBody,
  verifyTokenKey: keyof CodeRequest = 'verifytoken',
  options?: RequestOptions,
): Promise<CodeRequest & { result: number }> {
  const request = _post(addresses[kind], undefined, body, options);
  const reply = await parseResponse(LOGCRASH_TAGS.AccountResendTypeRequest, request, codeResponseSchema);
  const { result, verifytoken, claimverifytoken, partialnum, partialemail } = reply;
  if (result === RESULT_RESEND.SUCCESS || (kind === 'login' && result === RESULT_LOGIN_RESEND.PENDING_MOBILE_VERIF)) {
    const about = body.patienttoken ?? body.mobilenumber ?? '';
    const sent = { [verifyTokenKey]: verifytoken || claimverifytoken, partialnum, partialemail };
    store.dispatch(actionMap[kind](about, kind === 'login' ? { ...sent, result } : sent));
  }
  return reply;
}
