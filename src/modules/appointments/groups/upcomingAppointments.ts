import { getPhilippineToday } from '@/core/clock';
import { calendarDateFormat } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';

import { AppointmentConfirmationReminderStatus } from '../constants';
import { type EventsListState, isSameAppointment } from '../eventsListSlice';
import type { Appointment, RecordLists } from '../types';
import { sortByNearestDate } from './sorting';
import { getStatusesByStage, isCancelledOrMoved, isFinalStatus, isUpcoming } from './stages';

type ListsState = Pick<EventsListState, 'now' | 'future' | 'moveRequests'>;

const acceptedStatuses = new Set<string | undefined>([
  ...getStatusesByStage('upcoming', 'inProgress', 'completed', 'missed'),
  'Cancel',
]);

/** Whether the clinic has accepted the request. True also if the appointment was cancelled later. */
export const isAccepted = ({ status }: Appointment) => acceptedStatuses.has(status);

/**
 * The appointment that replaces a moved one, once the clinic has accepted it. If the patient confirms the old appointment
 * after another reminder, the old one is valid again.
 */
export function findReplacement(
  { moveRequests }: ListsState,
  token: string,
  appointment: Appointment,
): Appointment | undefined {
  if (appointment.confirmationstatus === AppointmentConfirmationReminderStatus.Confirmed) return undefined;
  const acceptedMove = moveRequests[token]?.find(
    ({ visit, request }) => isSameAppointment(visit, appointment) && isAccepted(request),
  );
  return acceptedMove?.request;
}

const removeDuplicates = (appointments: Appointment[]) =>
  appointments.filter(
    (appointment, index) => appointments.findIndex((other) => isSameAppointment(other, appointment)) === index,
  );

const getDay = ({ date }: Appointment) => toPhil(date, calendarDateFormat);

/**
 * A patient record's main appointment of a day (`today`), and the other ones of that day and later.
 *
 * The back end returns only one appointment per day as `now`. That one may be over or moved, and its replacement may be in
 * no list. Once `now` is over, the last appointment that has started is the main one: after a consultation its page stays
 * open until the next consultation starts.
 */
export function selectUpcomingAppointments(
  state: ListsState,
  token: string,
  day = getPhilippineToday().format(calendarDateFormat),
) {
  const now = state.now[token];
  const listed = [...(now ? [now] : []), ...(state.future[token] ?? [])];
  const isNotMoved = (appointment: Appointment) => !findReplacement(state, token, appointment);
  const requested = (state.moveRequests[token] ?? []).map(({ request }) => request);
  const replacements = requested.filter(
    (appointment) => isAccepted(appointment) && isNotMoved(appointment) && getDay(appointment) >= day,
  );
  const appointments = removeDuplicates([...listed, ...replacements]);

  const appointmentsOfDay = appointments
    .filter((appointment) => isNotMoved(appointment) && (appointment === now || getDay(appointment) === day))
    .sort(sortByNearestDate);
  const started = appointmentsOfDay.filter(
    (appointment) => !isUpcoming(appointment) && !isCancelledOrMoved(appointment),
  );
  const activeNow = appointmentsOfDay.find((appointment) => appointment === now && !isFinalStatus(appointment.status));
  const today = activeNow ?? started.at(-1) ?? appointmentsOfDay[0] ?? now;
  // A cancelled replacement is only shown while the back end lists it.
  const isShown = (appointment: Appointment) =>
    appointment !== today && (listed.includes(appointment) || !isCancelledOrMoved(appointment));
  return { today, others: appointments.filter(isShown) };
}

/** The stored appointments since yesterday that are missing in the new lists of the back end. */
export function findUnlistedAppointments(
  state: EventsListState,
  token: string,
  { now, future = [] }: RecordLists,
): Appointment[] {
  const yesterday = getPhilippineToday().subtract(1, 'day').format(calendarDateFormat);
  const listed = [...(now ? [now] : []), ...future];
  const { today, others } = selectUpcomingAppointments(state, token, yesterday);
  const stored = [
    ...(today ? [today] : []),
    ...others,
    ...(state.pending[token] ?? []),
    ...(state.unlisted[token] ?? []),
  ];
  const isListed = (appointment: Appointment) => listed.some((other) => isSameAppointment(other, appointment));
  return removeDuplicates(stored).filter((appointment) => getDay(appointment) >= yesterday && !isListed(appointment));
}

/** The stored version of an appointment, which may be newer than the given one. */
export function findCurrentAppointment(
  state: ListsState,
  token: string,
  appointment: Appointment,
): Appointment | undefined {
  const { today, others } = selectUpcomingAppointments(state, token);
  const appointments = [...(today ? [today] : []), ...others];
  return appointments.find((other) => isSameAppointment(other, appointment));
}

/** The appointment that the patient asked to move with this request, if it is still scheduled. */
export function findOriginalAppointment(
  state: ListsState,
  token: string,
  request: Appointment,
): Appointment | undefined {
  const move = state.moveRequests[token]?.find((other) => isSameAppointment(other.request, request));
  const original = move && findCurrentAppointment(state, token, move.visit);
  const isStillScheduled = original?.status === 'Queued' && !findReplacement(state, token, original);
  return isStillScheduled ? original : undefined;
}
