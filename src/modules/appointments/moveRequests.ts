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
import type { Appointment, AppointmentLists, MoveRequest } from './types';

/**
 * Fetches the patient's requests to move appointments of one patient record to other dates. The top of
 * `upcomingAppointments.ts` explains which appointment is valid after such a request.
 *
 * The back end's lists don't contain these requests. Only the clinic's reminder for the original appointment contains
 * the ID of the request, and only until the clinic sends the next reminder. After that, the app only knows the request
 * from the store.
 *
 * The result also contains today's appointments that the lists omit, even if they were never moved.
 */
export async function fetchMoveRequests(patientRecord: TokenObject, lists: AppointmentLists): Promise<MoveRequest[]> {
  const listedAppointments = getListedAppointments(lists);
  // Step 1: the requests whose IDs are in the reminders of the listed appointments.
  const movesInReminders = await fetchMovesOfAppointments(listedAppointments, patientRecord);

  // Step 2: the requests that only the store still contains, because the clinic has sent another reminder since then.
  const storedMoves = removeDuplicates(store.getState().EventsList.moveRequests[patientRecord.token] ?? []);
  const movesOnlyInStore = findMovesOnlyInStore({ storedMoves, movesInReminders, listedAppointments });
  const updates = movesOnlyInStore.map((storedMove) => updateStoredMove(storedMove, patientRecord));
  const updatedMoves = (await Promise.all(updates)).flat();
  const moves = [...movesInReminders, ...updatedMoves];

  // Step 3: today's other appointments, because the lists contain only one appointment of today.
  const otherAppointmentsOfToday = await fetchOtherAppointmentsOfToday({ lists, moves, patientRecord });
  return removeDuplicates([...moves, ...otherAppointmentsOfToday]);
}

/**
 * `updateStoredMove` also returns requests that the store already contains. Without this function, the list would grow
 * with each refresh. Lists that earlier versions of the app have saved can contain duplicates too.
 */
const removeDuplicates = (moves: MoveRequest[]) =>
  moves.filter((move, index) => {
    const previousMoves = moves.slice(0, index);
    return !previousMoves.some((previousMove) => isSameMove(previousMove, move));
  });

const isSameMove = (
  { visit: originalAppointmentA, request: requestA }: MoveRequest,
  { visit: originalAppointmentB, request: requestB }: MoveRequest,
) => isSameAppointment(originalAppointmentA, originalAppointmentB) && isSameAppointment(requestA, requestB);

/**
 * Whether the patient has asked for another date since the clinic's last reminder. The reminder then contains the ID of
 * the patient's request, even if the clinic has declined it.
 */
const hasRequestInReminder = ({ reminderid, confirmationstatus }: Appointment) =>
  !!reminderid &&
  (confirmationstatus === ReminderStatus.Rescheduled || confirmationstatus === ReminderStatus.RescheduleConfirmed);

type StoredMovesOptions = {
  storedMoves: MoveRequest[];
  movesInReminders: MoveRequest[];
  listedAppointments: Appointment[];
};

/** Returns the stored requests that are still valid, although the clinic's latest reminders don't contain their IDs. */
function findMovesOnlyInStore({
  storedMoves,
  movesInReminders,
  listedAppointments,
}: StoredMovesOptions): MoveRequest[] {
  const storedRequests = storedMoves.map(({ request }) => request);
  const requestsInReminders = movesInReminders.map(({ request }) => request);
  const movesNotInReminders = storedMoves.filter(({ request }) => !includesAppointment(requestsInReminders, request));
  return movesNotInReminders.filter((move) => {
    // If the patient has moved an appointment twice, the lists may lack the appointment that the second request moves.
    // So keep the second request without checking the lists.
    const isSecondMove = includesAppointment(storedRequests, move.visit);
    return isSecondMove || !isMoveOutdated(move, listedAppointments);
  });
}

function isMoveOutdated({ visit: originalAppointment, request }: MoveRequest, listedAppointments: Appointment[]) {
  const listedOriginals = listedAppointments.filter((listedAppointment) =>
    isSameAppointment(listedAppointment, originalAppointment),
  );
  const isOriginalListed = listedOriginals.length > 0;
  if (!isOriginalListed) return true;
  // If the reminder of the original appointment contains another request, that request is newer.
  const hasNewerRequest = listedOriginals.every(hasRequestInReminder);
  return isAccepted(request) && hasNewerRequest;
}

/**
 * Fetches the current status of a stored request to move an appointment, and any later requests to move the new
 * appointment. Returns all these requests, or an empty list if the original appointment is valid again.
 */
async function updateStoredMove(storedMove: MoveRequest, patientRecord: TokenObject): Promise<MoveRequest[]> {
  const { visit: originalAppointment, request: storedRequest } = storedMove;
  const isCancelledOrDeclined = isCancelledOrMoved(storedRequest);
  // The status of a cancelled or declined request is final, so there is no need to fetch it.
  const currentRequest = isCancelledOrDeclined
    ? storedRequest
    : await fetchAppointmentById(getRequestId(storedRequest), patientRecord);
  if (!currentRequest) return [];

  const currentMove = { visit: originalAppointment, request: currentRequest };
  const moves = await fetchMoveChain(currentRequest, patientRecord, [currentMove]);
  return isOriginalValidAgain(moves) ? [] : moves;
}

/**
 * Whether the clinic expects the patient at the original appointment again, because the new appointment is past or was
 * cancelled. Only correct if the clinic has sent another reminder of the original appointment since the move.
 */
function isOriginalValidAgain(moves: MoveRequest[]): boolean {
  // Each accepted request replaces the previous request, so the last request is the new appointment.
  const acceptedRequests = moves.map(({ request }) => request).filter(isAccepted);
  const newAppointment = acceptedRequests.at(-1);
  if (!newAppointment) return false;
  const isNewAppointmentPast = toPhilMoment(newAppointment.date).isBefore(getPhilippineToday());
  return isNewAppointmentPast || isCancelledOrMoved(newAppointment);
}

type OtherAppointmentsOptions = { lists: AppointmentLists; moves: MoveRequest[]; patientRecord: TokenObject };

/**
 * Fetches today's appointments that are neither in the back end's lists nor in `moves`. If there are several
 * appointments today, the back end lists only one of them. The store contains the other appointments from earlier
 * responses.
 *
 * In the result, each of these appointments is the `request` of a `MoveRequest` with an empty `visit`, because it
 * doesn't replace another appointment. If the patient has moved the appointment, the result also contains the request
 * for the new date.
 */
async function fetchOtherAppointmentsOfToday({
  lists,
  moves,
  patientRecord,
}: OtherAppointmentsOptions): Promise<MoveRequest[]> {
  const { now: todaysListedAppointment, unlisted = [] } = lists;
  if (!todaysListedAppointment) return [];
  // `date` is the start of the day, so it is equal for all appointments of the same day.
  const isOnSameDay = ({ date }: Appointment) => toInstant(date).isSame(toInstant(todaysListedAppointment.date));
  const requests = moves.map(({ request }) => request);
  const unlistedOfToday = unlisted
    .filter(isOnSameDay)
    .filter((appointment) => !includesAppointment(requests, appointment));

  const updates = unlistedOfToday.map((appointment) => updateUnlistedAppointment(appointment, patientRecord));
  const updatedAppointments = await Promise.all(updates);
  const acceptedAppointments = updatedAppointments
    .filter((appointment) => appointment !== undefined)
    .filter(isAccepted);
  const movesToOtherDates = await fetchMovesOfAppointments(acceptedAppointments, patientRecord);
  const appointmentsAsMoves = acceptedAppointments.map((appointment) => ({ visit: {}, request: appointment }));
  return [...movesToOtherDates, ...appointmentsAsMoves];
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
  const response = reminder?.confirmationstatus ?? '';
  return { ...appointment, ...changesByResponse[response] };
}

async function fetchMovesOfAppointments(
  appointments: Appointment[],
  patientRecord: TokenObject,
): Promise<MoveRequest[]> {
  const moveChains = await Promise.all(appointments.map((appointment) => fetchMoveChain(appointment, patientRecord)));
  return moveChains.flat();
}

/**
 * Fetches the patient's request to move an appointment, then the request to move the new appointment, and so on.
 * Returns `previousMoves` and all these requests.
 */
async function fetchMoveChain(
  appointment: Appointment,
  patientRecord: TokenObject,
  previousMoves: MoveRequest[] = [],
): Promise<MoveRequest[]> {
  const moves = [...previousMoves];
  let lastAppointment = appointment;
  while (hasRequestInReminder(lastAppointment)) {
    const request = await fetchRequestOfReminder(lastAppointment, patientRecord);
    if (!request) return moves;
    // Two reminders can contain each other's request ID. It is then unclear which appointment was replaced, so both
    // stay valid.
    const movedAppointments = moves.map(({ visit }) => visit);
    if (includesAppointment(movedAppointments, request)) return [];
    moves.push({ visit: lastAppointment, request });
    lastAppointment = request;
  }
  return moves;
}

/** Fetches the patient's request to move an appointment. The ID of this request is in the appointment's reminder. */
async function fetchRequestOfReminder(
  appointment: Appointment,
  patientRecord: TokenObject,
): Promise<Appointment | undefined> {
  const reminder = await getApptConfirmationStatus(appointment.reminderid).catch(rethrowOutage);
  const requestId = String(reminder?.apptid ?? '');
  // If the patient hasn't asked for another date, the reminder contains the ID of the appointment itself.
  if (!requestId || requestId === getRequestId(appointment)) return undefined;
  const request = await fetchAppointmentById(requestId, patientRecord);
  if (!request || isSameAppointment(request, appointment)) return undefined;
  // A reminder can also contain the ID of an older appointment that `appointment` has replaced, so ignore older
  // requests.
  const isRequestOlder = toInstant(request.requestdate || '').isBefore(toInstant(appointment.requestdate || ''));
  return isRequestOlder ? undefined : request;
}

/** Fetches an appointment or a booking request. Returns `undefined` if the back end doesn't know the ID. */
export function fetchAppointmentById(requestId: string, patientRecord: TokenObject): Promise<Appointment | undefined> {
  const requestOptions = {};
  const cancelDuplicates = false;
  return _get(ENDPOINTS.appointmentInfo(requestId), patientRecord, requestOptions, cancelDuplicates)
    .then(parseAs(appointmentResponseSchema))
    .then((appointment) => ({ ...appointment, requestid: requestId }))
    .catch(rethrowOutage);
}
