import { checkOutcomeOnFailure } from '@/core/requests/checkOutcomeOnFailure';
import { parseResponse } from '@/core/requests/parseResponse';
import { _get, _post } from '@/core/requests/requests';
import { sendOnce } from '@/core/requests/sendOnce';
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

const bookingTimeoutSeconds = 60;

type Membership = { memberid: string; partnercode: string };

/** `HCMLogin` signs in with a health card. `HCMClaim` adds a membership to the account. */
type CodePurpose = 'HCMLogin' | 'HCMClaim';

type CodeRequestSettings = { operation: string; purpose: CodePurpose; url: string; timeoutSeconds: number };

const createCodeRequest =
  ({ operation, purpose, url, timeoutSeconds }: CodeRequestSettings) =>
  async (memberid: string, partnercode: string, captchatoken: string) => {
    const body = { memberid, partnercode, agent: 'mobile', captchatoken };
    const request = _post(url, undefined, body, { timeoutSeconds });
    const response = await parseResponse(operation, request, codeRequestResponseSchema);
    if (response.result === SUCCESS) {
      const codeRequestData = { ...response, partnercode, memberid };
      store.dispatch(Account.updateGenericAccountTypeData(purpose, codeRequestData));
    }
    return response;
  };

export const registerMember = createCodeRequest({
  operation: 'HMODirectService_registerMember',
  purpose: 'HCMLogin',
  url: ENDPOINTS.register,
  timeoutSeconds: 10,
});

export const claimMember = createCodeRequest({
  operation: 'HMODirectService_claimMember',
  purpose: 'HCMClaim',
  url: ENDPOINTS.claim,
  timeoutSeconds: 15,
});

const codeCheckResponseSchema = objectOf({ result: oneOf(SUCCESS, WRONG_CODE), accesstoken: optional(text) });

type CodeCheck = { operation: string; purpose: CodePurpose; url: string; body: object };

/** Returns `result` 0 if the back end rejects the code, for example because it is wrong or has expired. */
async function checkCode({ operation, purpose, url, body }: CodeCheck) {
  const response = await parseResponse(operation, _post(url, undefined, body), codeCheckResponseSchema);
  if (response.result === WRONG_CODE) return { result: 0 };
  // The code can't be used again, so clear the data stored for it.
  store.dispatch(Account.updateGenericAccountTypeData(purpose, { verifytoken: undefined, memberid: undefined }));
  return response;
}

/** Signs the patient in with the code that they received. */
export async function verifyPatient(
  partnercode: string | undefined,
  verifytoken: string,
  code: string,
  shouldBook = false,
) {
  const response = await checkCode({
    operation: 'HMODirectService_verifyPatient',
    purpose: 'HCMLogin',
    url: ENDPOINTS.verify,
    body: { partnercode, verifytoken, code, book: shouldBook },
  });
  if ('accesstoken' in response && response.accesstoken) {
    store.dispatch(Account.updateAccessToken(response.accesstoken));
  }
  return response;
}

/** Adds an insurance membership to the signed-in account. */
export const claimMemberVerify = (partnercode: string | undefined, verifytoken: string, code: string) =>
  checkCode({
    operation: 'HMODirectService_claimMemberVerify',
    purpose: 'HCMClaim',
    url: ENDPOINTS.claimVerify,
    body: { partnercode, verifytoken, code },
  });

/** Adds an insured person to the queue of one of the insurer's doctors. */
export function hmoBook(booking: Membership & { usertag: string }) {
  const usertagsOfInsurer = [booking.usertag, ...(KnownHMOPartnerUsertagMatch[booking.partnercode] ?? [])];
  const isAtInsurer = ({ hmo, usertag = '' }: Pick<Appointment, 'hmo' | 'usertag'>) =>
    hmo === booking.partnercode || usertagsOfInsurer.includes(usertag);

  const getCreationDate = (appointment: Appointment) => {
    if (appointment.requestdate !== undefined) return appointment.requestdate;
    // `sendOnce` accepts these two values in place of a missing date.
    const createdByThisBooking = undefined;
    const createdByOtherBooking = '';
    const isProbablyThisBooking =
      appointment.memberid === booking.memberid && isToday(appointment) && !isFinalStatus(appointment.status);
    return isProbablyThisBooking ? createdByThisBooking : createdByOtherBooking;
  };

  return sendOnce<Infer<typeof bookResponseSchema>>({
    requestKind: `queue ${booking.partnercode}`,
    payload: booking,
    send() {
      const request = _post(ENDPOINTS.book, undefined, booking, { timeoutSeconds: bookingTimeoutSeconds });
      return parseResponse('HMODirectService_hmoBook', request, bookResponseSchema);
    },
    async findExistingEntries() {
      const appointments = await fetchNewPatientRequests(isAtInsurer);
      return appointments.map((appointment) => ({
        date: getCreationDate(appointment),
        returnValue: { result: SUCCESS, requesttoken: getRequestId(appointment) },
      }));
    },
  });
}

export const getHMOBookingStatus = async (requesttoken: string) =>
  parseResponse('HMODirectService_getHMOBookingStatus', _get(ENDPOINTS.status(requesttoken)), queueStatusSchema);

export function cancelHMOBooking(requesttoken: string) {
  const request = _post(ENDPOINTS.cancel, undefined, { requesttoken });
  return parseResponse('HMODirectService_cancelHMOBooking', request, cancelResponseSchema);
}

export async function getHMODoctors(partnercode: string) {
  const request = _get(ENDPOINTS.doctors(partnercode));
  const { doctors } = await parseResponse('HMODirectService_getHMODoctors', request, doctorsResponseSchema);
  return doctors;
}

/** @unused */
export async function getHMOSchedule(partnercode: string) {
  const request = _get(ENDPOINTS.schedule(partnercode));
  const { data } = await parseResponse('HMODirectService_getHMOSchedule', request, scheduleResponseSchema);
  return data;
}

async function fetchHasMembership({ memberid, partnercode }: Membership): Promise<boolean> {
  const { partnerhmo: memberIdsByInsurer } = await FetchAccountDetails();
  return Boolean(memberIdsByInsurer?.[partnercode]?.includes(memberid));
}

/** Asks the back end to remove a membership. If the response is lost, checks whether the membership was removed. */
function sendUnbindRequest({ memberid, partnercode }: Membership) {
  const request = parseResponse(
    'HMODirectService_hmoUnbind',
    _post(ENDPOINTS.unbind, undefined, { memberid, partnercode }),
    unbindResponseSchema,
  );
  return checkOutcomeOnFailure(request, async () => {
    const hasMembership = await fetchHasMembership({ memberid, partnercode });
    // `undefined` means that the membership wasn't removed, so the request has failed.
    return hasMembership ? undefined : { result: SUCCESS };
  });
}

/**
 * Removes a membership from the store. `FetchAccountDetails` can't remove an insurer's last membership, because the
 * response omits insurers without memberships.
 */
function removeStoredMembership({ memberid, partnercode }: Membership): void {
  const memberIds = store.getState().HMODirect.memberships[partnercode] ?? [];
  const remainingIds = memberIds.filter((otherId) => otherId !== memberid);
  store.dispatch(HMODirect.savePartnerMemberships({ [partnercode]: remainingIds }));
}

/** Removes a membership from the account. */
export async function hmoUnbind({ memberid, partnercode }: Membership) {
  const response = await sendUnbindRequest({ memberid, partnercode });
  if (response.result !== SUCCESS) {
    // The back end also refuses the request if an earlier attempt has already removed the membership.
    const hasMembership = await fetchHasMembership({ memberid, partnercode });
    if (hasMembership) return response;
  }
  removeStoredMembership({ memberid, partnercode });
  return { result: SUCCESS };
}

export async function getHMOMembershipDetailsByPartnerCode(partnerCode: string) {
  const operation = 'HMODirectService_getHMOMembershipDetailsByPartnerCode';
  const response = await parseResponse(operation, _get(ENDPOINTS.members(partnerCode)), membersResponseSchema);
  store.dispatch(HMODirect.savePartnerMembershipsDetails({ partnerCode, members: response.members }));
  return response;
}
