import { readAs } from '@/core/replies/readAs';
import type { Credential } from '@/core/requests/authorization';
import { reported, typedReply } from '@/core/requests/reported';
import { _get, _post } from '@/core/requests/requests';
import { store } from '@/core/store/store';
import type { TokenObject } from '@/core/tokenObject';

import { AppointmentStatusToEventTypeMapper, EventTypes, LOGCRASH_TAGS, PatientTypes } from './constants';
import { ENDPOINTS } from './endpoints';
import { EventsList, isSameVisit } from './eventsListSlice';
import { refetchLists } from './lists';
import { appointmentReply, letterAddedReply, letterCheckedReply } from './replies';
import type { Appointment } from './types';

/** The insurer's letter of authorisation for one consultation. */
export type Letter = { memberid?: string; loacode?: string; loafileid?: string; companyname?: string };

/** `kind` is the request's event type or its patient type. */
const isNewPatients = (kind?: string) => kind === EventTypes.newRequests || kind === PatientTypes.NEW;

/** Fetches one booking request. */
export const getAppointmentInfo = (kind: string | undefined, id: string, record?: TokenObject) =>
  reported(LOGCRASH_TAGS.APPOINTMENT_INFO, fetchInfo(kind, id, record));

export async function fetchInfo(kind: string | undefined, id: string, record?: TokenObject): Promise<Appointment> {
  const owner = !isNewPatients(kind) && record?.accesstoken ? record : undefined;
  const address = owner ? ENDPOINTS.appointmentInfo(id) : ENDPOINTS.newRequestInfo(id);
  const request = await _get(address, record).then(readAs(appointmentReply));
  if (!owner) store.dispatch(EventsList.updateNewRequestAppointmentData(request));
  updateCard(request, owner);
  return request;
}

/** Else a card would go on asking for what was just paid, on a poor connection for long. */
function updateCard(request: Appointment, owner?: TokenObject): void {
  const { pending, newRequests } = store.getState().EventsList;
  const list = (owner ? pending[owner.token] : newRequests) ?? [];
  const listed = list.find((one) => isSameVisit(one, request));
  if (!listed || listed.status === request.status) return;
  // What is no longer open belongs into another list, which only the back end has.
  if (request.status && AppointmentStatusToEventTypeMapper[request.status] === 'pending') {
    const updated = list.map((one) => (one === listed ? { ...one, ...request } : one));
    if (owner) store.dispatch(EventsList.multipleToken__addToAll({ [owner.token]: { pending: updated } }));
    else store.dispatch(EventsList.updateNewAppointmentRequests(updated));
  }
  refetchLists(owner);
}

/** Adds the letter to a request that waits for it. */
export async function submitLOAData(kind: string | undefined, id: string, credential: Credential, letter: Letter = {}) {
  const request = isNewPatients(kind) ? ENDPOINTS.newRequestInfo(id) : ENDPOINTS.appointmentInfo(id);
  const sending = _post(request + ENDPOINTS.updateLOA, credential, letter).then(readAs(letterAddedReply));
  await reported(LOGCRASH_TAGS.UPDATE_LOA, sending);
  refetchLists(credential);
}

/** Has the insurer check a letter before it is used; gives one of `LOAVerifyResults`. */
export async function verifyLOA(body: object): Promise<number> {
  const request = _post(ENDPOINTS.verifyLOA, undefined, body);
  const { status, result } = await typedReply(LOGCRASH_TAGS.VERIFY_LOA, request, letterCheckedReply);
  return status || result;
}
