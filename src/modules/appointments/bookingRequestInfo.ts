import { parseResponse, withCrashReport } from '@/core/requests/parseResponse';
import { _get, _post } from '@/core/requests/requests';
import { parseAs } from '@/core/schemas/parseAs';
import { store } from '@/core/store/store';
import type { TokenObject } from '@/core/tokenObject';

import { AppointmentStatusToEventTypeMapper, EventTypes, LOGCRASH_TAGS, PatientTypes } from './constants';
import { ENDPOINTS } from './endpoints';
import { EventsList, isSameAppointment } from './eventsListSlice';
import { refetchAppointments } from './lists';
import { appointmentResponseSchema, updateLOAResponseSchema, verifyLOAResponseSchema } from './schemas';
import type { Appointment } from './types';

/** The insurer's letter of authorisation (LOA) for one consultation. */
export type LOADetails = { memberid?: string; loacode?: string; loafileid?: string; companyname?: string };

/** Callers pass the list that contains the request (one of `EventTypes`), or the patient's type (`PatientTypes`). */
const isNewPatientRequest = (listNameOrPatientType?: string) =>
  listNameOrPatientType === EventTypes.newRequests || listNameOrPatientType === PatientTypes.NEW;

/**
 * Fetches and stores one booking request. The URL for new patients is different. So pass the patient's type (one of
 * `PatientTypes`) or the list that contains the request (one of `EventTypes`).
 */
export const getAppointmentInfo = (
  listNameOrPatientType: string | undefined,
  id: string,
  patientRecord?: TokenObject,
) => withCrashReport(LOGCRASH_TAGS.APPOINTMENT_INFO, fetchRequestInfo(listNameOrPatientType, id, patientRecord));

/** Like `getAppointmentInfo`, but sends no crash report after a failure. */
export async function fetchRequestInfo(
  listNameOrPatientType: string | undefined,
  id: string,
  patientRecord?: TokenObject,
): Promise<Appointment> {
  const isExistingPatient = !isNewPatientRequest(listNameOrPatientType) && !!patientRecord?.accesstoken;
  const url = isExistingPatient ? ENDPOINTS.appointmentInfo(id) : ENDPOINTS.newRequestInfo(id);
  const bookingRequest = await _get(url, patientRecord).then(parseAs(appointmentResponseSchema));
  if (!isExistingPatient) store.dispatch(EventsList.updateNewRequestAppointmentData(bookingRequest));
  updateStoredLists(bookingRequest, isExistingPatient ? patientRecord : undefined);
  return bookingRequest;
}

/**
 * Fetches the lists again if the booking request has a new status. The new status of a pending request is also stored
 * immediately, so that the screens don't ask the patient to pay twice.
 */
function updateStoredLists(bookingRequest: Appointment, patientRecord?: TokenObject): void {
  const { pending, newRequests } = store.getState().EventsList;
  const isNewPatient = !patientRecord;
  const storedList = (isNewPatient ? newRequests : pending[patientRecord.token]) ?? [];
  const storedRequest = storedList.find((request) => isSameAppointment(request, bookingRequest));
  if (!storedRequest || storedRequest.status === bookingRequest.status) return;

  const getListName = ({ status }: Appointment) => status && AppointmentStatusToEventTypeMapper[status];
  const isStillPending = getListName(bookingRequest) === 'pending';
  // If the list says that the request was declined, the response may be outdated. Storing it would make
  // `useConsultation` fetch the request again, possibly in an endless loop.
  const isListedAsDeclined = getListName(storedRequest) === 'denied';
  if (isStillPending && !isListedAsDeclined) {
    const updatedRequest = { ...storedRequest, ...bookingRequest };
    const updatedList = storedList.map((request) => (request === storedRequest ? updatedRequest : request));
    storePendingRequests(updatedList, patientRecord);
  }
  refetchAppointments(patientRecord);
}

function storePendingRequests(bookingRequests: Appointment[], patientRecord?: TokenObject): void {
  const isNewPatient = !patientRecord;
  if (isNewPatient) {
    store.dispatch(EventsList.updateNewAppointmentRequests(bookingRequests));
  } else {
    store.dispatch(EventsList.multipleToken__addToAll({ [patientRecord.token]: { pending: bookingRequests } }));
  }
}

/** Sends the insurer's letter of authorisation (LOA) for an existing booking request. */
export async function submitLOAData(
  listNameOrPatientType: string | undefined,
  id: string,
  patientRecord: TokenObject | undefined,
  loa: LOADetails = {},
) {
  const isNewPatient = isNewPatientRequest(listNameOrPatientType);
  const requestURL = isNewPatient ? ENDPOINTS.newRequestInfo(id) : ENDPOINTS.appointmentInfo(id);
  const response = _post(requestURL + ENDPOINTS.updateLOA, patientRecord, loa).then(parseAs(updateLOAResponseSchema));
  await withCrashReport(LOGCRASH_TAGS.UPDATE_LOA, response);
  refetchAppointments(patientRecord);
}

/** Lets the insurer verify a letter of authorisation (LOA) before the booking. Returns one of `LOAVerifyResults`. */
export async function verifyLOA(body: object): Promise<number> {
  const request = _post(ENDPOINTS.verifyLOA, undefined, body);
  const { status, result } = await parseResponse(LOGCRASH_TAGS.VERIFY_LOA, request, verifyLOAResponseSchema);
  return status || result;
}
