/**
 * This file decides which appointments are valid if the patient has moved some of them to other dates. If there are
 * several appointments today, it also chooses the one that the screen of today's appointment shows.
 *
 * Before an appointment, the clinic can send a reminder. The patient then confirms the appointment, cancels it or asks
 * for another date. Example: the original appointment is on Friday, and the patient asks for Wednesday. For this, the
 * app sends a booking request. When the clinic accepts the request, it becomes the new appointment.
 *
 * 1. Until the clinic accepts the request, only the original appointment on Friday is valid. The same is true if the
 *    clinic declines the request.
 * 2. Once the clinic has accepted the request, the new appointment on Wednesday replaces the original one. The patient
 *    can move the new appointment in the same way.
 * 3. The clinic may send another reminder for the original appointment on Friday. The original appointment is then
 *    valid again if the patient confirms it, or if the new appointment was cancelled or Wednesday is past.
 *
 * The back end's lists of appointments aren't enough for these rules. They contain only one appointment of today, even
 * if another one has replaced it, and the new appointment can be missing. So `fetchRescheduleRequests` fetches the new
 * appointments. The store keeps each of them in `moveRequests`, together with the original appointment. The functions
 * below combine the lists with `moveRequests`.
 */

import { getPhilippineToday } from '@/core/clock';
import { calendarDateFormat } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';

import { AppointmentConfirmationReminderStatus } from '../constants';
import { type EventsListState, includesAppointment, isSameAppointment } from '../eventsListSlice';
import type { Appointment, AppointmentLists } from '../types';
import { sortByNearestDate } from './sorting';
import { getStatusesByStage, hasStarted, isCancelledOrMoved, isFinalStatus } from './stages';

type ListsState = Pick<EventsListState, 'now' | 'future' | 'moveRequests'>;

const acceptedStatuses = new Set<string | undefined>([
  ...getStatusesByStage('upcoming', 'inProgress', 'completed', 'missed'),
  'Cancel',
]);

/** Whether the clinic has accepted the booking request, even if the appointment was cancelled later. */
export const isAccepted = ({ status }: Appointment) => acceptedStatuses.has(status);

/** Returns the new appointment if the patient has moved an appointment and the clinic has accepted the new date. */
export function findReplacement(
  { moveRequests }: ListsState,
  token: string,
  appointment: Appointment,
): Appointment | undefined {
  if (appointment.confirmationstatus === AppointmentConfirmationReminderStatus.Confirmed) return undefined;
  const acceptedRequest = moveRequests[token]?.find(
    ({ visit: originalAppointment, request: newAppointment }) =>
      isSameAppointment(originalAppointment, appointment) && isAccepted(newAppointment),
  );
  return acceptedRequest?.request;
}

/** Returns the accepted appointments that the back end lists: one appointment of today, and all later appointments. */
export const getListedAppointments = ({
  now: nowAppointment,
  future: laterAppointments = [],
}: AppointmentLists): Appointment[] => (nowAppointment ? [nowAppointment, ...laterAppointments] : laterAppointments);

const removeDuplicates = (appointments: Appointment[]) =>
  appointments.filter((appointment, index) => {
    const previousAppointments = appointments.slice(0, index);
    return !includesAppointment(previousAppointments, appointment);
  });

const getDay = ({ date }: Appointment) => toPhil(date, calendarDateFormat);
const getToday = () => getPhilippineToday().format(calendarDateFormat);

/** `today` is the appointment that the app shows on a separate screen. `others` are all others from today on. */
export function selectUpcomingAppointments(state: ListsState, token: string) {
  const { mainAppointment: todaysAppointment, otherAppointments } = selectAppointmentsSince(state, token, getToday());
  return { today: todaysAppointment, others: otherAppointments };
}

/**
 * Returns the accepted appointments since `startDay`, which is today or yesterday. If there are several on that day,
 * `mainAppointment` is the one that the app shows on a separate screen.
 */
export function selectAppointmentsSince(state: ListsState, token: string, startDay: string) {
  const nowAppointment = state.now[token];
  const listedAppointments = getListedAppointments({ now: nowAppointment, future: state.future[token] });
  // If the patient has moved an appointment, the back end's lists can omit the new appointment, so add it.
  const newAppointments = getNewAppointments(state, token).filter((appointment) => getDay(appointment) >= startDay);
  const allAppointments = removeDuplicates([...listedAppointments, ...newAppointments]);

  // Shortly after midnight, `nowAppointment` can be yesterday's, for which the patient may still be waiting. So it is a
  // candidate on any `startDay`.
  const candidates = allAppointments
    .filter((appointment) => appointment === nowAppointment || getDay(appointment) === startDay)
    .filter((appointment) => !findReplacement(state, token, appointment));
  const mainAppointment = chooseMainAppointment(candidates, nowAppointment);

  // The screens only show a cancelled or moved appointment while the back end lists it.
  const visibleAppointments = allAppointments.filter(
    (appointment) => listedAppointments.includes(appointment) || !isCancelledOrMoved(appointment),
  );
  const otherAppointments = visibleAppointments.filter((appointment) => appointment !== mainAppointment);
  return { mainAppointment, otherAppointments };
}

/** When the clinic accepts a request to move an appointment, the request becomes the new appointment. */
function getNewAppointments(state: ListsState, token: string): Appointment[] {
  const newAppointments = (state.moveRequests[token] ?? []).map(({ request }) => request);
  return newAppointments.filter(
    (appointment) => isAccepted(appointment) && !findReplacement(state, token, appointment),
  );
}

/** `nowAppointment` is the one that the back end itself has chosen among today's appointments. */
function chooseMainAppointment(candidates: Appointment[], nowAppointment?: Appointment): Appointment | undefined {
  const isNowAppointmentValid =
    !!nowAppointment && candidates.includes(nowAppointment) && !isFinalStatus(nowAppointment.status);
  if (isNowAppointmentValid) return nowAppointment;
  const earliestFirst = [...candidates].sort(sortByNearestDate);
  // An appointment that is over stays the main one until a later candidate has started.
  const lastStarted = earliestFirst.filter(hasStarted).at(-1);
  if (lastStarted) return lastStarted;
  const [firstCandidate] = earliestFirst;
  // If there is no candidate, `nowAppointment` was moved. Return it, so that the screen can say that it was moved.
  return firstCandidate ?? nowAppointment;
}

function selectAllAppointments(state: ListsState, token: string, startDay: string): Appointment[] {
  const { mainAppointment, otherAppointments } = selectAppointmentsSince(state, token, startDay);
  return mainAppointment ? [mainAppointment, ...otherAppointments] : otherAppointments;
}

/**
 * Returns the stored appointments that the back end's `newLists` omit. The back end lists only one appointment of
 * today, so the store has to keep the others.
 */
export function findUnlistedAppointments(
  state: EventsListState,
  token: string,
  newLists: AppointmentLists,
): Appointment[] {
  // Include yesterday, because the patient may still be waiting for yesterday's appointment shortly after midnight.
  const yesterday = getPhilippineToday().subtract(1, 'day').format(calendarDateFormat);
  const storedAppointments = removeDuplicates([
    ...selectAllAppointments(state, token, yesterday),
    // If the clinic has just accepted one of these requests, it is now an appointment, which `newLists` can omit.
    ...(state.pending[token] ?? []),
    ...(state.unlisted[token] ?? []),
  ]);
  const listedAppointments = getListedAppointments(newLists);
  return storedAppointments
    .filter((appointment) => getDay(appointment) >= yesterday)
    .filter((appointment) => !includesAppointment(listedAppointments, appointment));
}

/** Returns the stored version of an appointment, which can be newer than the given appointment. */
export const findCurrentAppointment = (
  state: ListsState,
  token: string,
  appointment: Appointment,
): Appointment | undefined =>
  selectAllAppointments(state, token, getToday()).find((storedAppointment) =>
    isSameAppointment(storedAppointment, appointment),
  );

/**
 * Returns the appointment that the patient wants to move with this booking request. Returns `undefined` if that
 * appointment has started, was cancelled or was already moved.
 */
export function findOriginalAppointment(
  state: ListsState,
  token: string,
  bookingRequest: Appointment,
): Appointment | undefined {
  const rescheduleRequest = state.moveRequests[token]?.find(({ request: newAppointment }) =>
    isSameAppointment(newAppointment, bookingRequest),
  );
  const originalAppointment = rescheduleRequest && findCurrentAppointment(state, token, rescheduleRequest.visit);
  if (originalAppointment?.status !== 'Queued') return undefined;
  const isOriginalReplaced = !!findReplacement(state, token, originalAppointment);
  return isOriginalReplaced ? undefined : originalAppointment;
}
