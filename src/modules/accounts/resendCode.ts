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

const resendURLs = {
  login: ENDPOINTS.loginResend,
  register: ENDPOINTS.registerResend,
  claim: ENDPOINTS.claimResend,
};

/** Requests another code. If none is sent, the previous code is still valid, so the store keeps its data. */
export async function AccountResendTypeRequest(
  codeType: keyof typeof resendURLs,
  body: ResendBody,
  verifyTokenKey: keyof CodeRequest = 'verifytoken',
  options?: RequestOptions,
): Promise<CodeRequest & { result: number }> {
  const request = _post(resendURLs[codeType], undefined, body, options);
  const response = await parseResponse(LOGCRASH_TAGS.AccountResendTypeRequest, request, codeResponseSchema);
  const { result, verifytoken, claimverifytoken, partialnum, partialemail } = response;
  const isLogin = codeType === 'login';
  const isCodeSent =
    result === RESULT_RESEND.SUCCESS || (isLogin && result === RESULT_LOGIN_RESEND.PENDING_MOBILE_VERIF);
  if (isCodeSent) {
    const codeKey = body.patienttoken ?? body.mobilenumber ?? '';
    const codeData = { [verifyTokenKey]: verifytoken || claimverifytoken, partialnum, partialemail };
    // Keep the stored `result` of a registration or a claim, because the code screen still needs it.
    const savedData = isLogin ? { ...codeData, result } : codeData;
    store.dispatch(actionMap[codeType](codeKey, savedData));
  }
  return response;
}
