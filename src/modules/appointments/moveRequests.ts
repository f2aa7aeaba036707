import { getPhilippineToday } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { toPhilMoment } from '@/core/dates/philippineTime';
import { rethrowOutage } from '@/core/requests/RequestFailure';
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
  // Step 1: the requests to reschedule the listed appointments. The reminders of these appointments contain their IDs.
  const listedAppointments = getListedAppointments(lists);
  const requestsInReminders = await fetchRequestsInReminders(listedAppointments, patientRecord);

  // Step 2: the requests that only the store contains, because the clinic has sent a newer reminder without their IDs.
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

/**
 * Returns the stored reschedule requests that aren't outdated, although the clinic's latest reminders don't contain
 * their IDs.
 */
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
    // Example: the patient has moved an appointment from Friday to Wednesday, and then to Monday. The lists may lack
    // the appointment on Wednesday, so keep the second request without checking the lists.
    const isSecondRequest = includesAppointment(storedNewAppointments, rescheduleRequest.visit);
    return isSecondRequest || !isOutdated(rescheduleRequest, listedAppointments);
  });
}

/** Whether a stored reschedule request no longer matters. Only for requests that aren't in the clinic's reminders. */
function isOutdated(
  { visit: originalAppointment, request: newAppointment }: RescheduleRequest,
  listedAppointments: Appointment[],
): boolean {
  const listedOriginals = listedAppointments.filter((listedAppointment) =>
    isSameAppointment(listedAppointment, originalAppointment),
  );
  const isOriginalListed = listedOriginals.length > 0;
  if (!isOriginalListed) return true;
  // Keep a request that the clinic hasn't accepted, because the screens show that the original date is still valid.
  if (!isAccepted(newAppointment)) return false;
  // If the reminder contains another new appointment, the patient has sent a newer request.
  const hasNewerRequest = listedOriginals.every(hasNewAppointmentInReminder);
  return hasNewerRequest;
}

/**
 * Fetches the current status of a stored reschedule request, and any later requests to reschedule the new appointment.
 * Returns all these requests, or an empty list if the original appointment is valid again.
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
  // The back end no longer knows the ID of the request.
  if (!newAppointment) return [];

  const updatedRequest = { visit: originalAppointment, request: newAppointment };
  const rescheduleRequests = await fetchRescheduleChain(newAppointment, patientRecord, [updatedRequest]);
  // The clinic has sent another reminder for the original appointment since the patient's request. So the original
  // appointment is valid again if the new one is past or was cancelled.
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
  const reminder = await getApptConfirmationStatus(appointment.reminderid).catch(rethrowOutage);
  const patientResponse = reminder?.confirmationstatus ?? '';
  return { ...appointment, ...changesByResponse[patientResponse] };
}

/** Fetches the patient's requests to reschedule these appointments, by the IDs in the reminders of the appointments. */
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
 * Fetches the new appointment that the patient has requested instead of `appointment`. The reminder of `appointment`
 * contains its ID.
 */
async function fetchNewAppointment(
  appointment: Appointment,
  patientRecord: TokenObject,
): Promise<Appointment | undefined> {
  const reminder = await getApptConfirmationStatus(appointment.reminderid).catch(rethrowOutage);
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
  // If the back end rejects the ID, `rethrowOutage` returns `undefined`.
  return request.catch(rethrowOutage);
}
