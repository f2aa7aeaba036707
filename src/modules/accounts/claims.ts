import { logCrash } from '@/core/logging/logging';
import { parseResponse, withCrashReport } from '@/core/requests/parseResponse';
import { _post } from '@/core/requests/requests';
import type { RequestOptions } from '@/core/requests/send';
import { parseAs } from '@/core/schemas/parseAs';
import { store } from '@/core/store/store';
import type { TokenObject } from '@/core/tokenObject';
import { initializeUnreadCounts } from '@/modules/messaging/initializeUnreadCounts';
import { getUnverfiedTokensArrPK } from '@/modules/queueTokens/records/validTokens';

import { LOGCRASH_TAGS, RESULT_CLAIM_COMMON, RESULT_CLAIM_VERIFY } from './constants';
import { ENDPOINTS } from './endpoints';
import { codeResponseSchema, verifyResponseSchema } from './schemas';
import { Account } from './slice';

/*
 * A patient record is a patient's data at one doctor. When the patient claims a record, the back end sends a code to
 * the contact details that the clinic has saved. With this code, the patient adds the record to the account.
 */

/** Without an `accessToken`, the request uses the access token of the signed-in account. */
const postClaimRequest = (url: string, patienttoken: string, accessToken: string | undefined, captchatoken: string) => {
  const request = _post(url, { accountAccessToken: accessToken }, { patienttoken, captchatoken, agent: 'mobile' });
  return request.then(parseAs(codeResponseSchema));
};

export const canContinueClaim = (result: number) =>
  result === RESULT_CLAIM_COMMON.SUCCESS ||
  result === RESULT_CLAIM_COMMON.PENDING_VERIF ||
  result === RESULT_CLAIM_COMMON.TOKEN_UNCLAIMED;

/**
 * Returns the patient records that the account can't use yet, and the given tokens that don't belong to these records.
 * @unused
 */
export function getTokensForClaiming(patientRecords: TokenObject[] = [], tokens: string[] = []): TokenObject[] {
  const { tokenObjects: unverifiedRecords, tokenObjectsPK: unverifiedRecordsByToken } =
    getUnverfiedTokensArrPK(patientRecords);
  const otherTokens = tokens.filter((token) => !Object.hasOwn(unverifiedRecordsByToken, token));
  return [...unverifiedRecords, ...otherTokens.map((token) => ({ token }))];
}

/** Checks whether the patient can add a record to the account. The patient doesn't get a one-time code yet. */
export const AccountClaimCheck = (patientToken: string, accessToken: string | undefined, captchatoken: string) =>
  withCrashReport(
    LOGCRASH_TAGS.ClaimCheck,
    postClaimRequest(ENDPOINTS.claimCheck, patientToken, accessToken, captchatoken),
  );

/** Requests the one-time code with which the patient adds a patient record to the account. */
export async function AccountClaim(patientToken: string, accessToken: string | undefined, captchatoken: string) {
  const response = await withCrashReport(
    LOGCRASH_TAGS.Claim,
    postClaimRequest(ENDPOINTS.claim, patientToken, accessToken, captchatoken),
  );
  if (canContinueClaim(response.result)) {
    const verifytoken = response.verifytoken ?? response.claimverifytoken;
    store.dispatch(Account.updateClaimData(patientToken, { ...response, verifytoken }));
  } else {
    logCrash(LOGCRASH_TAGS.Claim, 'BAD_RESPONSE')(response);
  }
  return response;
}

/** If the code is correct, the back end adds the patient record to the account. */
export async function AccountClaimVerify(code: string, verifytoken: string, options?: RequestOptions) {
  const request = _post(ENDPOINTS.claimVerify, undefined, { verifytoken, code }, options);
  const response = await parseResponse(LOGCRASH_TAGS.AccountClaimVerify, request, verifyResponseSchema);
  const { result, token: patientToken, accesstoken: recordAccessToken } = response;
  if (result === RESULT_CLAIM_VERIFY.SUCCESS && recordAccessToken && patientToken) {
    store.dispatch(Account.tokenClaimed(patientToken, response));
    initializeUnreadCounts([{ token: patientToken }]);
  }
  return response;
}
