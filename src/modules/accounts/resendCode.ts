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

/** If no new code was sent, the data of the previous code stays, because that code is still valid. */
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
    // A sign-in needs the latest `result`. For other codes, the `result` of the first request has to stay.
    const savedData = isLogin ? { ...codeData, result } : codeData;
    store.dispatch(actionMap[codeType](codeKey, savedData));
  }
  return response;
}
