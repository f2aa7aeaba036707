import { parseResponse } from '@/core/requests/parseResponse';
import { _get, _post } from '@/core/requests/requests';
import { sendOnce } from '@/core/requests/sendOnce';
import { verifyOnFailure } from '@/core/requests/verifyOnFailure';
import { type Infer, objectOf, oneOf, optional, text } from '@/core/schemas/schema';
import { store } from '@/core/store/store';
import { FetchAccountDetails } from '@/modules/accounts/details';
import { Account } from '@/modules/accounts/slice';
import { fetchNewPatientRequests } from '@/modules/appointments/activeRequests';
import { getRequestId } from '@/modules/appointments/eventsListSlice';
import { isFinalStatus } from '@/modules/appointments/groups/stages';
import type { Appointment } from '@/modules/appointments/types';
import { isToday } from '@/modules/consultations/navigation';

import { KnownHMOPartnerUsertagMatch } from './constants';
import { ENDPOINTS } from './endpoints';
import {
  bookResponseSchema,
  cancelResponseSchema,
  codeRequestResponseSchema,
  doctorsResponseSchema,
  membersResponseSchema,
  queueStatusSchema,
  scheduleResponseSchema,
  unbindResponseSchema,
} from './schemas';
import { HMODirect } from './slice';

const SUCCESS = 1;
const WRONG_CODE = -1;

type Membership = { memberid: string; partnercode: string };

/** Has a code sent to a membership's contact, and keeps what the screen for that code needs. */
const codeRequest =
  (operation: string, pending: 'HCMLogin' | 'HCMClaim', address: string, timeoutSeconds: number) =>
  async (memberid: string, partnercode: string, captchatoken: string) => {
    const body = { memberid, partnercode, agent: 'mobile', captchatoken };
    const reply = await parseResponse(
      operation,
      _post(address, undefined, body, { timeoutSeconds }),
      codeRequestResponseSchema,
    );
    if (reply.result === SUCCESS)
      store.dispatch(Account.updateGenericAccountTypeData(pending, { ...reply, partnercode, memberid }));
    return reply;
  };

export const registerMember = codeRequest('HMODirectService_registerMember', 'HCMLogin', ENDPOINTS.register, 10);
export const claimMember = codeRequest('HMODirectService_claimMember', 'HCMClaim', ENDPOINTS.claim, 15);

/** Any other result is a failure. */
const checkedCode = objectOf({ result: oneOf(SUCCESS, WRONG_CODE), accesstoken: optional(text) });

/** Gives the reply to a good code, which ends the request that sent it, or `result` 0 for a wrong one. */
async function checkCode(operation: string, pending: 'HCMLogin' | 'HCMClaim', address: string, body: object) {
  const reply = await parseResponse(operation, _post(address, undefined, body), checkedCode);
  if (reply.result === WRONG_CODE) return { result: 0 };
  store.dispatch(Account.updateGenericAccountTypeData(pending, { verifytoken: undefined, memberid: undefined }));
  return reply;
}

/** Signs a health card's member in with the code that went to the membership's contact. */
export async function verifyPatient(partnercode: string | undefined, verifytoken: string, code: string, book = false) {
  const body = { partnercode, verifytoken, code, book };
  const reply = await checkCode('HMODirectService_verifyPatient', 'HCMLogin', ENDPOINTS.verify, body);
  if ('accesstoken' in reply && reply.accesstoken) store.dispatch(Account.updateAccessToken(reply.accesstoken));
  return reply;
}

/** Links a membership to the account that is signed in. */
export const claimMemberVerify = (partnercode: string | undefined, verifytoken: string, code: string) =>
  checkCode('HMODirectService_claimMemberVerify', 'HCMClaim', ENDPOINTS.claimVerify, {
    partnercode,
    verifytoken,
    code,
  });

/** Takes a place in the queue of one of the insurer's doctors. */
export function hmoBook(body: Membership & { usertag: string }) {
  const doctors = [body.usertag, ...(KnownHMOPartnerUsertagMatch[body.partnercode] ?? [])];
  return sendOnce<Infer<typeof bookResponseSchema>>({
    kind: `queue ${body.partnercode}`,
    payload: body,
    send: () =>
      parseResponse(
        'HMODirectService_hmoBook',
        _post(ENDPOINTS.book, undefined, body, { timeoutSeconds: 60 }),
        bookResponseSchema,
      ),
    async findExisting() {
      const requests = await fetchNewPatientRequests(
        ({ hmo, usertag = '' }) => hmo === body.partnercode || doctors.includes(usertag),
      );
      // Nobody need say when an accepted one was asked for. The member's of today is it, but none that was missed.
      const isAskedFor = (request: Appointment) =>
        request.memberid === body.memberid && isToday(request) && !isFinalStatus(request.status);
      return requests.map((request) => ({
        date: request.requestdate ?? (isAskedFor(request) ? undefined : ''),
        done: { result: SUCCESS, requesttoken: getRequestId(request) },
      }));
    },
  });
}

export const getHMOBookingStatus = async (requesttoken: string) =>
  parseResponse('HMODirectService_getHMOBookingStatus', _get(ENDPOINTS.status(requesttoken)), queueStatusSchema);

export const cancelHMOBooking = (requesttoken: string) =>
  parseResponse(
    'HMODirectService_cancelHMOBooking',
    _post(ENDPOINTS.cancel, undefined, { requesttoken }),
    cancelResponseSchema,
  );

export const getHMODoctors = async (partnercode: string) =>
  (await parseResponse('HMODirectService_getHMODoctors', _get(ENDPOINTS.doctors(partnercode)), doctorsResponseSchema))
    .doctors;

/** @unused */
export const getHMOSchedule = async (partnercode: string) =>
  (
    await parseResponse(
      'HMODirectService_getHMOSchedule',
      _get(ENDPOINTS.schedule(partnercode)),
      scheduleResponseSchema,
    )
  ).data;

export async function hmoUnbind({ memberid, partnercode }: Membership) {
  const request = _post(ENDPOINTS.unbind, undefined, { memberid, partnercode });
  const findRemoved = async () => {
    const { partnerhmo } = await FetchAccountDetails();
    return partnerhmo?.[partnercode]?.includes(memberid) ? undefined : { result: SUCCESS };
  };
  let reply = await verifyOnFailure(
    parseResponse('HMODirectService_hmoUnbind', request, unbindResponseSchema),
    findRemoved,
  );
  if (reply.result !== SUCCESS) reply = (await findRemoved()) ?? reply;
  if (reply.result === SUCCESS) {
    // The account's details may no longer name an insurer whose last membership is gone.
    const known = store.getState().HMODirect.memberships[partnercode] ?? [];
    store.dispatch(HMODirect.savePartnerMemberships({ [partnercode]: known.filter((id) => id !== memberid) }));
  }
  return reply;
}

export async function getHMOMembershipDetailsByPartnerCode(partnerCode: string) {
  const reply = await parseResponse(
    'HMODirectService_getHMOMembershipDetailsByPartnerCode',
    _get(ENDPOINTS.members(partnerCode)),
    membersResponseSchema,
  );
  store.dispatch(HMODirect.savePartnerMembershipsDetails({ partnerCode, members: reply.members }));
  return reply;
}
