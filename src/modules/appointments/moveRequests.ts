import { getPhilippineToday } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { toPhilMoment } from '@/core/dates/philippineTime';
import { rethrowIfOutage } from '@/core/requests/RequestFailure';
import { _get } from '@/core/requests/requests';
import { parseAs } from '@/core/schemas/parseAs';
import { store } from '@/core/store/store';
import type { TokenObject } from '@/core/tokenObject';
import { getApptConfirmationStatus } from '@/modules/appointmentConfirmations/service';

import { AppointmentConfirmationReminderStatus as ConfirmationStatus } from './constants';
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
  // Step 1: fetch the reschedule requests whose IDs are in the clinic's latest reminders.
  const listedAppointments = getListedAppointments(lists);
  const requestsInReminders = await fetchRequestsInReminders(listedAppointments, patientRecord);

  // Step 2: update the stored reschedule requests that step 1 hasn't found. The phone can have stored duplicates.
  const storedRequests = removeDuplicates(store.getState().EventsList.moveRequests[patientRecord.token] ?? []);
  const requestsOnlyInStore = findRequestsOnlyInStore({ storedRequests, requestsInReminders, listedAppointments });
  const updates = requestsOnlyInStore.map((storedRequest) => updateStoredRequest(storedRequest, patientRecord));
  const updatedRequests = (await Promise.all(updates)).flat();
  const rescheduleRequests = [...requestsInReminders, ...updatedRequests];

  // Step 3: add today's appointments that the lists omit, and the patient's requests to reschedule these.
  const unlistedAppointments = await fetchUnlistedAppointmentsOfToday({ lists, rescheduleRequests, patientRecord });
  const requestsOfUnlisted = await fetchRequestsInReminders(unlistedAppointments, patientRecord);
  // The screens look for unlisted appointments in the reschedule requests. `visit`, the original appointment, is empty.
  const unlistedAsRequests = unlistedAppointments.map((appointment) => ({ visit: {}, request: appointment }));

  // If the patient has rescheduled an appointment twice, step 2 finds the second request twice.
  return removeDuplicates([...rescheduleRequests, ...requestsOfUnlisted, ...unlistedAsRequests]);
}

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
 * Whether the reminder contains the ID of a new appointment. This is the case after the patient has asked for another
 * date, even if the clinic has declined the date.
 */
function hasNewAppointmentInReminder({ reminderid, confirmationstatus }: Appointment): boolean {
  const hasReminder = !!reminderid;
  const isRescheduled =
    confirmationstatus === ConfirmationStatus.Rescheduled ||
    confirmationstatus === ConfirmationStatus.RescheduleConfirmed;
  return hasReminder && isRescheduled;
}

type StoredRequestsOptions = {
  storedRequests: RescheduleRequest[];
  requestsInReminders: RescheduleRequest[];
  listedAppointments: Appointment[];
};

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
    const { visit: originalAppointment } = rescheduleRequest;
    const isOriginalFromEarlierRequest = includesAppointment(storedNewAppointments, originalAppointment);
    // The lists can omit such an original appointment, so `isStillNeeded` would not find it.
    if (isOriginalFromEarlierRequest) return true;
    return isStillNeeded(rescheduleRequest, listedAppointments);
  });
}

function isStillNeeded(
  { visit: originalAppointment, request: newAppointment }: RescheduleRequest,
  listedAppointments: Appointment[],
): boolean {
  const listedOriginals = listedAppointments.filter((listedAppointment) =>
    isSameAppointment(listedAppointment, originalAppointment),
  );
  const isOriginalListed = listedOriginals.length > 0;
  if (!isOriginalListed) return false;
  // Until the clinic accepts the new date, the screens read the original date from the stored reschedule request.
  if (!isAccepted(newAppointment)) return true;
  // The reminder doesn't lead to this request. If it leads to another request, that one is newer.
  const hasNewerRequest = listedOriginals.every(hasNewAppointmentInReminder);
  return !hasNewerRequest;
}

/**
 * Fetches the current state of a reschedule request. Also returns the later requests with which the patient has moved
 * the appointment again.
 */
async function updateStoredRequest(
  { visit: originalAppointment, request: storedAppointment }: RescheduleRequest,
  patientRecord: TokenObject,
): Promise<RescheduleRequest[]> {
  const isStatusFinal = isCancelledOrMoved(storedAppointment);
  const newAppointment = isStatusFinal
    ? storedAppointment
    : await fetchAppointmentById(getRequestId(storedAppointment), patientRecord);
  if (!newAppointment) return [];

  const updatedRequest = { visit: originalAppointment, request: newAppointment };
  const rescheduleRequests = await fetchRescheduleChain(newAppointment, patientRecord, [updatedRequest]);
  // If the new appointment is past or cancelled, the original appointment is valid again after the clinic's next
  // reminder. So remove the reschedule requests.
  return isNewAppointmentPastOrCancelled(rescheduleRequests) ? [] : rescheduleRequests;
}

function isNewAppointmentPastOrCancelled(rescheduleRequests: RescheduleRequest[]): boolean {
  const newAppointments = rescheduleRequests.map(({ request: newAppointment }) => newAppointment);
  // Each accepted appointment replaces the previous one, so only the last one counts.
  const lastAccepted = newAppointments.filter(isAccepted).at(-1);
  if (!lastAccepted) return false;
  const isPast = toPhilMoment(lastAccepted.date).isBefore(getPhilippineToday());
  return isPast || isCancelledOrMoved(lastAccepted);
}

type UnlistedAppointmentsOptions = {
  lists: AppointmentLists;
  rescheduleRequests: RescheduleRequest[];
  patientRecord: TokenObject;
};

/** If there are several appointments today, the back end lists only one of them. This function fetches the others. */
async function fetchUnlistedAppointmentsOfToday({
  lists,
  rescheduleRequests,
  patientRecord,
}: UnlistedAppointmentsOptions): Promise<Appointment[]> {
  const { now: listedAppointment, unlisted: unlistedAppointments = [] } = lists;
  if (!listedAppointment) return [];
  // `date` is the start of the day, so it is equal for all appointments of the same day.
  const isOnSameDay = ({ date }: Appointment) => toInstant(date).isSame(toInstant(listedAppointment.date));
  const newAppointments = rescheduleRequests.map(({ request }) => request);
  const unlistedOfToday = unlistedAppointments
    .filter(isOnSameDay)
    .filter((appointment) => !includesAppointment(newAppointments, appointment));

  const updates = unlistedOfToday.map((appointment) => updateUnlistedAppointment(appointment, patientRecord));
  const updatedAppointments = await Promise.all(updates);
  return updatedAppointments.filter((appointment) => appointment !== undefined).filter(isAccepted);
}

/** The fields of an appointment that change when the patient responds to its reminder. The keys are the responses. */
const changesByResponse: Record<string, Partial<Appointment> | undefined> = {
  confirmed: { confirmationstatus: ConfirmationStatus.Confirmed },
  rescheduled: { confirmationstatus: ConfirmationStatus.Rescheduled },
  rejected: { status: 'Cancel' },
};

async function updateUnlistedAppointment(
  appointment: Appointment,
  patientRecord: TokenObject,
): Promise<Appointment | undefined> {
  const requestId = getRequestId(appointment);
  if (requestId) return fetchAppointmentById(requestId, patientRecord);
  if (!appointment.reminderid) return appointment;
  const reminder = await getApptConfirmationStatus(appointment.reminderid).catch(rethrowIfOutage);
  const patientResponse = reminder?.confirmationstatus ?? '';
  return { ...appointment, ...changesByResponse[patientResponse] };
}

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
    // If two appointments replace each other, it is unclear which one is valid, so treat neither as rescheduled.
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
  const reminder = await getApptConfirmationStatus(appointment.reminderid).catch(rethrowIfOutage);
  const requestId = String(reminder?.apptid ?? '');
  // If the patient hasn't asked for another date, the reminder contains the ID of the appointment itself.
  if (!requestId || requestId === getRequestId(appointment)) return undefined;
  const otherAppointment = await fetchAppointmentById(requestId, patientRecord);
  if (!otherAppointment || isSameAppointment(otherAppointment, appointment)) return undefined;
  // An appointment can't be replaced by one that was requested earlier.
  const isOtherOlder = toInstant(otherAppointment.requestdate || '').isBefore(toInstant(appointment.requestdate || ''));
  return isOtherOlder ? undefined : otherAppointment;
}

/** Fetches an appointment or a booking request. Rejects after an outage. Returns `undefined` after other failures. */
export function fetchAppointmentById(requestId: string, patientRecord: TokenObject): Promise<Appointment | undefined> {
  const requestOptions = {};
  const cancelDuplicates = false;
  const request = _get(ENDPOINTS.appointmentInfo(requestId), patientRecord, requestOptions, cancelDuplicates)
    .then(parseAs(appointmentResponseSchema))
    .then((appointment) => ({ ...appointment, requestid: requestId }));
  return request.catch(rethrowIfOutage);
}
