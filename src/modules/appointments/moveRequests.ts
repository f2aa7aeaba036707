import { getPhilippineToday } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { toPhilMoment } from '@/core/dates/philippineTime';
import { ignoreUnlessOutage } from '@/core/requests/RequestFailure';
import { _get } from '@/core/requests/requests';
import { parseAs } from '@/core/schemas/parseAs';
import { store } from '@/core/store/store';
import type { TokenObject } from '@/core/tokenObject';
import { getApptConfirmationStatus } from '@/modules/appointmentConfirmations/service';

import { AppointmentConfirmationReminderStatus as ReminderStatus } from './constants';
import { ENDPOINTS } from './endpoints';
import { getRequestId, includesAppointment, isSameAppointment } from './eventsListSlice';
import { isCancelledOrMoved } from './groups/stages';
import { getListedAppointments, isAccepted } from './groups/upcomingAppointments';
import { appointmentResponseSchema } from './schemas';
import type { Appointment, AppointmentLists, RescheduleRequest } from './types';

/**
 * Fetches the patient's requests to reschedule appointments of one patient record. The top of `upcomingAppointments.ts`
 * explains which appointment is valid after such a request.
 *
 * The back end's lists don't contain these requests. Only the clinic's reminder for the original appointment contains
 * the ID of the new appointment, and only until the clinic sends the next reminder. After that, the app only knows the
 * request from the store.
 *
 * The result also contains today's appointments that the lists omit, even if they were never rescheduled.
 */
export async function fetchRescheduleRequests(
  patientRecord: TokenObject,
  lists: AppointmentLists,
): Promise<RescheduleRequest[]> {
  // Step 1: if the patient has moved a listed appointment, its reminder contains the ID of the new appointment.
  const listedAppointments = getListedAppointments(lists);
  const requestsInReminders = await fetchRequestsInReminders(listedAppointments, patientRecord);

  // Step 2: the clinic's next reminder lacks this ID. After that, only the store contains the patient's request.
  const storedRequests = removeDuplicates(store.getState().EventsList.moveRequests[patientRecord.token] ?? []);
  const requestsOnlyInStore = findRequestsOnlyInStore({ storedRequests, requestsInReminders, listedAppointments });
  const updates = requestsOnlyInStore.map((storedRequest) => updateStoredRequest(storedRequest, patientRecord));
  const updatedRequests = (await Promise.all(updates)).flat();
  const rescheduleRequests = [...requestsInReminders, ...updatedRequests];

  // Step 3: today's appointments that the lists omit, because the lists contain only one appointment of today.
  const unlistedOfToday = await fetchUnlistedAppointmentsOfToday({ lists, rescheduleRequests, patientRecord });
  return removeDuplicates([...rescheduleRequests, ...unlistedOfToday]);
}

/**
 * `updateStoredRequest` also returns requests that the store already contains. Without this function, the list would
 * grow with each refresh. Lists that earlier versions of the app have saved can contain duplicates too.
 */
const removeDuplicates = (rescheduleRequests: RescheduleRequest[]) =>
  rescheduleRequests.filter((rescheduleRequest, index) => {
    const previousRequests = rescheduleRequests.slice(0, index);
    return !previousRequests.some((previousRequest) => isSameRequest(previousRequest, rescheduleRequest));
  });

const isSameRequest = (
  { visit: originalAppointmentA, request: newAppointmentA }: RescheduleRequest,
  { visit: originalAppointmentB, request: newAppointmentB }: RescheduleRequest,
) =>
  isSameAppointment(originalAppointmentA, originalAppointmentB) && isSameAppointment(newAppointmentA, newAppointmentB);

/**
 * Whether the patient has responded to the clinic's latest reminder by asking for another date. The back end then adds
 * the ID of the new appointment to the reminder, even if the clinic declines the new date.
 */
function hasNewAppointmentInReminder({ reminderid, confirmationstatus }: Appointment): boolean {
  const hasReminder = !!reminderid;
  const isRescheduled =
    confirmationstatus === ReminderStatus.Rescheduled || confirmationstatus === ReminderStatus.RescheduleConfirmed;
  return hasReminder && isRescheduled;
}

type StoredRequestsOptions = {
  storedRequests: RescheduleRequest[];
  requestsInReminders: RescheduleRequest[];
  listedAppointments: Appointment[];
};

/** Returns the stored reschedule requests that are missing in the clinic's latest reminders, but are still needed. */
function findRequestsOnlyInStore({
  storedRequests,
  requestsInReminders,
  listedAppointments,
}: StoredRequestsOptions): RescheduleRequest[] {
  const storedNewAppointments = storedRequests.map(({ request }) => request);
  const newAppointmentsInReminders = requestsInReminders.map(({ request }) => request);
  const requestsNotInReminders = storedRequests.filter(
    ({ request: newAppointment }) => !includesAppointment(newAppointmentsInReminders, newAppointment),
  );
  return requestsNotInReminders.filter((rescheduleRequest) => {
    // If the patient has moved an appointment twice, the lists may omit the second request's original appointment. So
    // keep that request without checking the lists.
    const isSecondRequest = includesAppointment(storedNewAppointments, rescheduleRequest.visit);
    return isSecondRequest || isStillNeeded(rescheduleRequest, listedAppointments);
  });
}

/** Whether the app still needs a stored reschedule request that is missing in the clinic's latest reminders. */
function isStillNeeded(
  { visit: originalAppointment, request: newAppointment }: RescheduleRequest,
  listedAppointments: Appointment[],
): boolean {
  const listedOriginals = listedAppointments.filter((listedAppointment) =>
    isSameAppointment(listedAppointment, originalAppointment),
  );
  const isOriginalListed = listedOriginals.length > 0;
  if (!isOriginalListed) return false;
  // Until the clinic accepts the new date, the screens use the request to show that the original date is valid.
  if (!isAccepted(newAppointment)) return true;
  // If the reminder contains another new appointment, the patient has sent a newer request.
  const hasNewerRequest = listedOriginals.every(hasNewAppointmentInReminder);
  return !hasNewerRequest;
}

/**
 * Fetches the current version of a stored reschedule request. If the patient has moved the new appointment again, also
 * returns the later requests. Returns an empty list if the new appointment is over, or if the back end doesn't know it.
 */
async function updateStoredRequest(
  { visit: originalAppointment, request: storedAppointment }: RescheduleRequest,
  patientRecord: TokenObject,
): Promise<RescheduleRequest[]> {
  // The status of a cancelled or declined appointment is final, so there is no need to fetch it.
  const isStatusFinal = isCancelledOrMoved(storedAppointment);
  const newAppointment = isStatusFinal
    ? storedAppointment
    : await fetchAppointmentById(getRequestId(storedAppointment), patientRecord);
  if (!newAppointment) return [];

  const updatedRequest = { visit: originalAppointment, request: newAppointment };
  const rescheduleRequests = await fetchRescheduleChain(newAppointment, patientRecord, [updatedRequest]);
  // The clinic has sent another reminder for the original date, which is valid again once the new appointment is over.
  return isNewAppointmentOver(rescheduleRequests) ? [] : rescheduleRequests;
}

/** Whether the appointment that resulted from these reschedule requests is past or was cancelled. */
function isNewAppointmentOver(rescheduleRequests: RescheduleRequest[]): boolean {
  // Each accepted appointment replaces the previous one, so only the last one counts.
  const acceptedAppointments = rescheduleRequests.map(({ request }) => request).filter(isAccepted);
  const newAppointment = acceptedAppointments.at(-1);
  if (!newAppointment) return false;
  const isPast = toPhilMoment(newAppointment.date).isBefore(getPhilippineToday());
  return isPast || isCancelledOrMoved(newAppointment);
}

type UnlistedAppointmentsOptions = {
  lists: AppointmentLists;
  rescheduleRequests: RescheduleRequest[];
  patientRecord: TokenObject;
};

/**
 * Fetches today's appointments that are neither in the back end's lists nor in `rescheduleRequests`. If there are
 * several appointments today, the back end lists only one of them. The store contains the other appointments from
 * earlier responses.
 *
 * In the result, each of these appointments is the `request` of a `RescheduleRequest` with an empty `visit`, because it
 * doesn't replace another appointment. If the patient has rescheduled the appointment, the result also contains the
 * request for the new date.
 */
async function fetchUnlistedAppointmentsOfToday({
  lists,
  rescheduleRequests,
  patientRecord,
}: UnlistedAppointmentsOptions): Promise<RescheduleRequest[]> {
  const { now: todaysListedAppointment, unlisted: unlistedAppointments = [] } = lists;
  if (!todaysListedAppointment) return [];
  // `date` is the start of the day, so it is equal for all appointments of the same day.
  const isOnSameDay = ({ date }: Appointment) => toInstant(date).isSame(toInstant(todaysListedAppointment.date));
  const newAppointments = rescheduleRequests.map(({ request }) => request);
  const unlistedOfToday = unlistedAppointments
    .filter(isOnSameDay)
    .filter((appointment) => !includesAppointment(newAppointments, appointment));

  const updates = unlistedOfToday.map((appointment) => updateUnlistedAppointment(appointment, patientRecord));
  const updatedAppointments = await Promise.all(updates);
  const acceptedAppointments = updatedAppointments
    .filter((appointment) => appointment !== undefined)
    .filter(isAccepted);
  const requestsForOtherDates = await fetchRequestsInReminders(acceptedAppointments, patientRecord);
  const appointmentsWithoutOriginal = acceptedAppointments.map((appointment) => ({ visit: {}, request: appointment }));
  return [...requestsForOtherDates, ...appointmentsWithoutOriginal];
}

/** The fields of an appointment that change when the patient responds to its reminder. The keys are the responses. */
const changesByResponse: Record<string, Partial<Appointment> | undefined> = {
  confirmed: { confirmationstatus: ReminderStatus.Confirmed },
  rescheduled: { confirmationstatus: ReminderStatus.Rescheduled },
  rejected: { status: 'Cancel' },
};

/**
 * Fetches the current version of a stored appointment. Without a request ID, only fetches the patient's response to the
 * reminder.
 */
async function updateUnlistedAppointment(
  appointment: Appointment,
  patientRecord: TokenObject,
): Promise<Appointment | undefined> {
  const requestId = getRequestId(appointment);
  if (requestId) return fetchAppointmentById(requestId, patientRecord);
  if (!appointment.reminderid) return appointment;
  const reminder = await getApptConfirmationStatus(appointment.reminderid).catch(ignoreUnlessOutage);
  const patientResponse = reminder?.confirmationstatus ?? '';
  return { ...appointment, ...changesByResponse[patientResponse] };
}

/** Fetches the patient's requests to reschedule these appointments, and to reschedule the new appointments again. */
async function fetchRequestsInReminders(
  appointments: Appointment[],
  patientRecord: TokenObject,
): Promise<RescheduleRequest[]> {
  const chains = await Promise.all(appointments.map((appointment) => fetchRescheduleChain(appointment, patientRecord)));
  return chains.flat();
}

/**
 * Fetches the patient's request to reschedule an appointment, then the request to reschedule the new appointment, and
 * so on. Returns `previousRequests` and all these requests.
 */
async function fetchRescheduleChain(
  appointment: Appointment,
  patientRecord: TokenObject,
  previousRequests: RescheduleRequest[] = [],
): Promise<RescheduleRequest[]> {
  const rescheduleRequests = [...previousRequests];
  let lastAppointment = appointment;
  while (hasNewAppointmentInReminder(lastAppointment)) {
    const newAppointment = await fetchNewAppointment(lastAppointment, patientRecord);
    if (!newAppointment) return rescheduleRequests;
    // The reminders of two appointments can contain each other's ID. It is then unclear which appointment has replaced
    // the other, so treat none of them as rescheduled.
    const originalAppointments = rescheduleRequests.map(({ visit }) => visit);
    if (includesAppointment(originalAppointments, newAppointment)) return [];
    rescheduleRequests.push({ visit: lastAppointment, request: newAppointment });
    lastAppointment = newAppointment;
  }
  return rescheduleRequests;
}

/**
 * If the patient has asked for another date, fetches the new appointment. The reminder of the original `appointment`
 * contains the ID of the new one.
 */
async function fetchNewAppointment(
  appointment: Appointment,
  patientRecord: TokenObject,
): Promise<Appointment | undefined> {
  const reminder = await getApptConfirmationStatus(appointment.reminderid).catch(ignoreUnlessOutage);
  const requestId = String(reminder?.apptid ?? '');
  // If the patient hasn't asked for another date, the reminder contains the ID of the appointment itself.
  if (!requestId || requestId === getRequestId(appointment)) return undefined;
  const otherAppointment = await fetchAppointmentById(requestId, patientRecord);
  if (!otherAppointment || isSameAppointment(otherAppointment, appointment)) return undefined;
  // If the other appointment is older, `appointment` has replaced it, and not the other way round.
  const isOtherOlder = toInstant(otherAppointment.requestdate || '').isBefore(toInstant(appointment.requestdate || ''));
  return isOtherOlder ? undefined : otherAppointment;
}

/** Fetches an appointment or a booking request. Returns `undefined` if the back end doesn't know the ID. */
export function fetchAppointmentById(requestId: string, patientRecord: TokenObject): Promise<Appointment | undefined> {
  const requestOptions = {};
  const cancelDuplicates = false;
  const request = _get(ENDPOINTS.appointmentInfo(requestId), patientRecord, requestOptions, cancelDuplicates)
    .then(parseAs(appointmentResponseSchema))
    .then((appointment) => ({ ...appointment, requestid: requestId }));
  // `ignoreUnlessOutage` turns a rejection by the back end into `undefined`.
  return request.catch(ignoreUnlessOutage);
}
