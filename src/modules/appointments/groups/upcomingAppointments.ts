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
  now: todaysAppointment,
  future: laterAppointments = [],
}: AppointmentLists): Appointment[] =>
  todaysAppointment ? [todaysAppointment, ...laterAppointments] : laterAppointments;

const removeDuplicates = (appointments: Appointment[]) =>
  appointments.filter((appointment, index) => {
    const previousAppointments = appointments.slice(0, index);
    return !includesAppointment(previousAppointments, appointment);
  });

const getDay = ({ date }: Appointment) => toPhil(date, calendarDateFormat);
const getToday = () => getPhilippineToday().format(calendarDateFormat);

/**
 * Returns the accepted appointments since today. If there are several appointments today, `todaysAppointment` is the
 * one that the screen of today's appointment shows. The others are in `otherAppointments`.
 */
export function selectUpcomingAppointments(state: ListsState, token: string) {
  const { featuredAppointment, otherAppointments } = selectAppointmentsSince(state, token, getToday());
  return { todaysAppointment: featuredAppointment, otherAppointments };
}

/**
 * Returns the accepted appointments since `startDay`, which is today or yesterday. `featuredAppointment` is the one
 * that the app shows on its own screen.
 */
export function selectAppointmentsSince(state: ListsState, token: string, startDay: string) {
  const listedAppointments = getListedAppointments({ now: state.now[token], future: state.future[token] });
  // If the patient has moved an appointment, the back end's lists can omit the new appointment, so add it.
  const newAppointments = getNewAppointments(state, token, startDay);
  const allAppointments = removeDuplicates([...listedAppointments, ...newAppointments]);
  const featuredAppointment = chooseFeaturedAppointment(state, token, allAppointments, startDay);
  const otherAppointments = allAppointments
    .filter((appointment) => appointment !== featuredAppointment)
    // The screens only show a cancelled appointment while the back end lists it.
    .filter((appointment) => listedAppointments.includes(appointment) || !isCancelledOrMoved(appointment));
  return { featuredAppointment, otherAppointments };
}

/** When the clinic accepts a request to move an appointment, the request becomes the new appointment. */
function getNewAppointments(state: ListsState, token: string, startDay: string): Appointment[] {
  const requestedAppointments = (state.moveRequests[token] ?? []).map(({ request }) => request);
  return requestedAppointments
    .filter((appointment) => isAccepted(appointment) && !findReplacement(state, token, appointment))
    .filter((appointment) => getDay(appointment) >= startDay);
}

/** Chooses the appointment of `day` that has its own screen. */
function chooseFeaturedAppointment(
  state: ListsState,
  token: string,
  appointments: Appointment[],
  day: string,
): Appointment | undefined {
  // The back end suggests one of today's appointments.
  const suggestedAppointment = state.now[token];
  const candidates = appointments
    // Shortly after midnight, `suggestedAppointment` is yesterday's if the patient may still be waiting for the doctor.
    .filter((appointment) => appointment === suggestedAppointment || getDay(appointment) === day)
    .filter((appointment) => !findReplacement(state, token, appointment));
  // If the suggested appointment was moved and there is no other one, its screen says that it was moved.
  if (!candidates.length) return suggestedAppointment;

  const isSuggestionValid =
    !!suggestedAppointment && candidates.includes(suggestedAppointment) && !isFinalStatus(suggestedAppointment.status);
  if (isSuggestionValid) return suggestedAppointment;
  const earliestFirst = [...candidates].sort(sortByNearestDate);
  // An appointment that is over keeps its screen until a later one has started.
  const lastStarted = earliestFirst.filter(hasStarted).at(-1);
  return lastStarted ?? earliestFirst[0];
}

function selectAllAppointments(state: ListsState, token: string, startDay: string): Appointment[] {
  const { featuredAppointment, otherAppointments } = selectAppointmentsSince(state, token, startDay);
  return featuredAppointment ? [featuredAppointment, ...otherAppointments] : otherAppointments;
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
    // If the clinic has just accepted one of these requests, the new appointment can be missing in `newLists`.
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
