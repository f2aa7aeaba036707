import { readAs } from '@/core/requests/readAs';
import { reported } from '@/core/requests/reported';
import { _post } from '@/core/requests/requests';
import { store } from '@/core/store/store';
import { verifyReply } from '@/modules/accounts/replies';
import { Account } from '@/modules/accounts/slice';

import { ENDPOINTS } from './endpoints';

const WRONG_CODE = -1;

/** Gives the reply to a good code, or `result` 0 for a wrong one; anything else is a failure. */
async function checkCode(operation: string, address: string, body: object) {
  const request = _post(address, undefined, body).then(readAs(verifyReply));
  const judged = request.then((reply) => {
    if (reply.result === WRONG_CODE) return { result: 0 };
    return reply.result === 1 ? reply : Promise.reject(reply);
  });
  return reported(`HMODirectService_${operation}`, judged);
}

/** Signs a health card's member in with the code that went to the membership's contact. */
export async function verifyPatient(partnercode: string | undefined, verifytoken: string, code: string, book = false) {
  const reply = await checkCode('verifyPatient', ENDPOINTS.verify, { partnercode, verifytoken, code, book });
  if ('accesstoken' in reply && reply.accesstoken) store.dispatch(Account.updateAccessToken(reply.accesstoken));
  return reply;
}

/** Links a membership to the account that is signed in. */
export const claimMemberVerify = (partnercode: string | undefined, verifytoken: string, code: string) =>
  checkCode('claimMemberVerify', ENDPOINTS.claimVerify, { partnercode, verifytoken, code });
