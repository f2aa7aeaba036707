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

/** Without an access token of its own it goes with the account's. */
const askFor = (address: string, patienttoken: string, accessToken: string | undefined, captchatoken: string) =>
  _post(address, { accountAccess: accessToken }, { patienttoken, captchatoken, agent: 'mobile' }).then(
    parseAs(codeResponseSchema),
  );

/** Whether a claim goes on after this answer to its check or its request. */
export const canBeClaimed = (result: number) =>
  result === RESULT_CLAIM_COMMON.SUCCESS ||
  result === RESULT_CLAIM_COMMON.PENDING_VERIF ||
  result === RESULT_CLAIM_COMMON.TOKEN_UNCLAIMED;

/** What a claim can be offered for: the records that the account can't use, and further tokens. @unused */
export function getTokensForClaiming(records: TokenObject[] = [], tokens: string[] = []): TokenObject[] {
  const { tokenObjects, tokenObjectsPK } = getUnverfiedTokensArrPK(records);
  const others = tokens.filter((token) => !Object.hasOwn(tokenObjectsPK, token));
  return [...tokenObjects, ...others.map((token) => ({ token }))];
}

/** Whether a patient record can be claimed; changes nothing. */
export const AccountClaimCheck = (patientToken: string, accessToken: string | undefined, captchatoken: string) =>
  withCrashReport(LOGCRASH_TAGS.ClaimCheck, askFor(ENDPOINTS.claimCheck, patientToken, accessToken, captchatoken));

/** Asks for the code that adds a patient record to the account. */
export async function AccountClaim(patientToken: string, accessToken: string | undefined, captchatoken: string) {
  const reply = await withCrashReport(
    LOGCRASH_TAGS.Claim,
    askFor(ENDPOINTS.claim, patientToken, accessToken, captchatoken),
  );
  if (canBeClaimed(reply.result)) {
    store.dispatch(Account.updateClaimData(patientToken, { verifytoken: reply.claimverifytoken, ...reply }));
  } else {
    logCrash(LOGCRASH_TAGS.Claim, 'BAD_RESPONSE')(reply);
  }
  return reply;
}

/** Checks the code; with a good one the account holds the record from now on. */
export async function AccountClaimVerify(code: string, verifytoken: string, options?: RequestOptions) {
  const request = _post(ENDPOINTS.claimVerify, undefined, { verifytoken, code }, options);
  const reply = await parseResponse(LOGCRASH_TAGS.AccountClaimVerify, request, verifyResponseSchema);
  if (reply.result === RESULT_CLAIM_VERIFY.SUCCESS && reply.accesstoken && reply.token) {
    store.dispatch(Account.tokenClaimed(reply.token, reply));
    initializeUnreadCounts([{ token: reply.token }]);
  }
  return reply;
}
