import { readAs } from '@/core/requests/readAs';
import { reported } from '@/core/requests/reported';
import { _post } from '@/core/requests/requests';
import { oneOf, optional, recordOf, text } from '@/core/requests/shapes';
import { store } from '@/core/store/store';
import { Account } from '@/modules/accounts/slice';

import { ENDPOINTS } from './endpoints';

const SUCCESS = 1;
const WRONG_CODE = -1;

/** Any other result is a failure. */
const checkedCode = recordOf({ result: oneOf(SUCCESS, WRONG_CODE), accesstoken: optional(text) });

/** Gives the reply to a good code, which ends the request that sent it, or `result` 0 for a wrong one. */
async function checkCode(operation: string, pending: 'HCMLogin' | 'HCMClaim', address: string, body: object) {
  const request = _post(address, undefined, body).then(readAs(checkedCode));
  const reply = await reported(`HMODirectService_${operation}`, request);
  if (reply.result === WRONG_CODE) return { result: 0 };
  store.dispatch(Account.updateGenericAccountTypeData(pending, { verifytoken: undefined, memberid: undefined }));
  return reply;
}

/** Signs a health card's member in with the code that went to the membership's contact. */
export async function verifyPatient(partnercode: string | undefined, verifytoken: string, code: string, book = false) {
  const body = { partnercode, verifytoken, code, book };
  const reply = await checkCode('verifyPatient', 'HCMLogin', ENDPOINTS.verify, body);
  if ('accesstoken' in reply && reply.accesstoken) store.dispatch(Account.updateAccessToken(reply.accesstoken));
  return reply;
}

/** Links a membership to the account that is signed in. */
export const claimMemberVerify = (partnercode: string | undefined, verifytoken: string, code: string) =>
  checkCode('claimMemberVerify', 'HCMClaim', ENDPOINTS.claimVerify, { partnercode, verifytoken, code });
