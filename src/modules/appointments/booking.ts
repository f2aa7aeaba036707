import { logEvent } from '@/core/logging/logging';
import { readAs } from '@/core/replies/readAs';
import { doneReply } from '@/core/replies/results';
import type { Credential } from '@/core/requests/authorization';
import { orFound } from '@/core/requests/orFound';
import { reported, typedReply } from '@/core/requests/reported';
import { _post } from '@/core/requests/requests';
import { store } from '@/core/store/store';
import type { TokenObject } from '@/core/tokenObject';
import { clinicsByTypeFilter } from '@/modules/directory/schedules/clinicGroups';
import type { Clinic } from '@/modules/queueTokens/types';

import { type Booked, bookOnce } from './bookOnce';
import { type EventType, EventTypes, PaymentModes } from './constants';
import { ENDPOINTS } from './endpoints';
import { EventsList, idOf } from './eventsListSlice';
import { refetchLists } from './lists';
import { bookingReply, checkBookingReply, feesReply } from './replies';
import { fetchInfo } from './requestInfo';
import { BookAppointmentResults, CancelAppointmentResultStates } from './resultCodes';
import type { Appointment } from './types';

/** What a booking asks for; the form that builds it adds the patient's own details. */
export type BookingBody = {
  clinicid: string | number;
  /** The doctor, for a new patient. */
  usertag?: string;
  virtualconsult: boolean;
  paymentmode: string;
  hmo?: string;
  /** The day, as an instant or for a new patient in this form: "12/31/2030". */
  date?: string;
  appointmentdate?: string;
  firstname?: string;
  lastname?: string;
};

/** Where the patients of one of the account's doctors can book, online or on site. @unused */
export const getListOfClinics = (doctorId = '', isVirtual = false): Clinic[] =>
  store.getState().DoctorPatientsList.doctors[doctorId]?.clinics.filter(clinicsByTypeFilter(isVirtual)) ?? [];

/** Whether the patient can book with the doctor, as one of `CheckBookingResults`. @unused */
export async function checkBooking(body: object): Promise<number> {
  const request = _post(ENDPOINTS.checkBooking, undefined, body);
  const { result } = await typedReply('booking_checkBooking', request, checkBookingReply);
  return result;
}

/** Books for a patient whom the doctor doesn't know yet. The reply says how it went: see `BookAppointmentResults`. */
export async function bookAppointmentByAccount(body: BookingBody) {
  const reply = await reported('booking_bookAppointmentByAccount', bookOnce(ENDPOINTS.bookByAccount, body));
  const { SUCCESS, PATIENT_MATCH__SUCCESS } = BookAppointmentResults;
  if (reply.result === SUCCESS || reply.result === PATIENT_MATCH__SUCCESS) {
    logBooking(body, { selectedDoctor: body.usertag });
  }
  if (isBooked(reply)) refetchLists(undefined);
  return reply;
}

/** Books for a patient by the record at the doctor, or moves an appointment by its reminder's credential. */
export async function bookAppointmentByToken(body: BookingBody, credential: Credential) {
  const record = credential && typeof credential === 'object' && 'token' in credential ? credential : undefined;
  // Who moves an appointment learns from the reminder whether it was moved.
  const booking: Promise<Booked> = record
    ? bookOnce(ENDPOINTS.book, body, record as TokenObject)
    : _post(ENDPOINTS.book, credential, body).then(readAs(bookingReply));
  const reply = await reported('booking_bookAppointmentByToken', booking);
  logBooking(body, record ? { token: record.token } : {});
  if (isBooked(reply)) refetchLists(credential);
  return reply;
}

/** Perhaps still to be paid, or to wait for the insurer's letter. */
const isBooked = ({ result = 0 }: { result?: number }) => result > 0;

function logBooking({ clinicid, paymentmode, virtualconsult, hmo }: BookingBody, who: object): void {
  logEvent('book_appointment')({
    ...who,
    selectedClinic: clinicid,
    paymentMode: paymentmode,
    consultType: virtualconsult ? 'online' : 'in-person',
    ...(paymentmode === PaymentModes.HMO && { hmo }),
  });
}

/** What the same booking would cost: see `CheckFeesResults`. */
export const checkBookingFeesByAccount = (body: BookingBody) =>
  checkFees('booking_checkBookingFeesByAccount', ENDPOINTS.checkFeesByAccount, body);

export const checkBookingFeesByToken = (body: BookingBody, credential: Credential) =>
  checkFees('booking_checkBookingFeesByToken', ENDPOINTS.checkFeesByToken, body, credential);

const checkFees = (operation: string, address: string, body: BookingBody, credential?: Credential) =>
  typedReply(operation, _post(address, credential, body), feesReply);

/** Takes a request back that the doctor hasn't answered yet; gives SUCCESS or FAILED. */
export async function cancelAppointmentRequest(
  eventType: EventType | undefined,
  id: string,
  reason: string,
  credential?: TokenObject,
): Promise<number> {
  const { SUCCESS, FAILED } = CancelAppointmentResultStates;
  const isCancelled = async () => (await fetchInfo(eventType, id, credential)).status === 'cancelled';
  const cancel = async (address: string, body: object) => {
    try {
      const request = _post(address, credential, body, { timeoutSeconds: 60 });
      await orFound<unknown>(request.then(readAs(doneReply)), isCancelled, 'any failure');
    } catch {
      return FAILED;
    }
    listAsCancelled(id, reason, credential);
    refetchLists(credential);
    return SUCCESS;
  };
  if (eventType === EventTypes.pending) return cancel(ENDPOINTS.cancel, { requestid: id, reason });
  if (eventType === EventTypes.newRequests) return cancel(ENDPOINTS.cancelToken, { requesttoken: id, reason });
  return FAILED;
}

/** The cards say so at once: over a slow connection the fresh lists take a while. */
function listAsCancelled(id: string, reason: string, record?: TokenObject) {
  const { pending, denied, newRequests } = store.getState().EventsList;
  const cancelled = { status: 'cancelled', reason } as const;
  const isIt = (request: Appointment) => idOf(request) === id;
  if (!record) {
    const requests = newRequests.map((request) => (isIt(request) ? { ...request, ...cancelled } : request));
    store.dispatch(EventsList.updateNewAppointmentRequests(requests));
    return;
  }
  const open = pending[record.token] ?? [];
  const closed = open.filter(isIt).map((request) => ({ ...request, ...cancelled }));
  const lists = {
    pending: open.filter((request) => !isIt(request)),
    denied: [...closed, ...(denied[record.token] ?? [])],
  };
  store.dispatch(EventsList.multipleToken__addToAll({ [record.token]: lists }));
}
