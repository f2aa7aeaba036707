import { daysFromToday, toPhilMoment } from '@/core/dates/philippineTime';
import type { RootState } from '@/core/store/rootReducer';
import { namesCombiner } from '@/core/text';
import type { TokenObject } from '@/core/tokenObject';
import { isDoctorDeleted } from '@/modules/queueTokens/people/isDoctorDeleted';

import {
  AppointmentStatusToEventTypeMapper,
  ConsultationCategories,
  type EventType,
  InviteBookingStatus,
} from '../constants';
import { idOf } from '../eventsListSlice';
import type { Appointment, AppointmentRecord, GroupedAppointments, Invite } from '../types';
import { appointmentClassifier } from './appointmentClassifier';
import { appointmentShouldSkipNewRequest } from './insurerDirect';
import { oldAppointmentCancelStatusCompat } from './oldAppointmentCancelStatusCompat';
import { sortByLatestRefusal, sortByNearestDate, sortByNearestExpiryOrDate } from './sorting';
import { isMoved } from './stages';
import { findExpectedVisit, findNewVisit, visitsOf } from './visits';

export type KnownAppointments = Pick<RootState, 'DoctorPatientsList' | 'EventsList' | 'Invites'> & {
  /** The account's patient records. */
  records: readonly TokenObject[];
  /** How far the server's clock is ahead. */
  delta?: number | null;
};

/** Puts all that is known of the account's appointments into the groups in which screens show them. */
export function appointmentsMapperV2(known: KnownAppointments): GroupedAppointments {
  const booked = once([...known.records.flatMap(({ token }) => ofRecord(known, token)), ...ofNewPatients(known)]);
  const entries = [...openInvites(known, booked), ...booked];
  const groups = Object.fromEntries(
    Object.keys(ConsultationCategories).map((name) => [name, entries.filter(({ __category }) => __category === name)]),
  ) as GroupedAppointments;

  const { action_required, now, future, pending, declined, combined: moved } = groups;
  action_required.sort(sortByNearestExpiryOrDate);
  // A patient who hears of a refusal finds it on top.
  declined.sort(sortByLatestRefusal);
  groups.combined = [now, future, pending, moved].flatMap((group) => group.sort(sortByNearestDate));
  return groups;
}

type Records = KnownAppointments['DoctorPatientsList'];

/** Whether two states of the patient records agree in all that the groups take from them. */
export const groupAlike = (one: Records, other: Records): boolean =>
  one.data === other.data &&
  one.merged === other.merged &&
  (one.doctors === other.doctors ||
    Object.values(one.data).every((entry) => {
      const [was, is] = [one, other].map(({ doctors }) => entry && doctors[entry.doctor]);
      return was?.displayname === is?.displayname && isDoctorDeleted(was) === isDoctorDeleted(is);
    }));

function ofRecord({ DoctorPatientsList, EventsList, delta }: KnownAppointments, token: string): AppointmentRecord[] {
  const { data, doctors, merged } = DoctorPatientsList;
  const entry = data[token];
  const doctor = entry && doctors[entry.doctor];
  if (!entry || isDoctorDeleted(doctor)) return [];

  const isToday = ({ date }: Appointment) => !!date && daysFromToday(toPhilMoment(date), delta) === 0;
  const take = (kind: EventType, records: Appointment[] = []): AppointmentRecord[] =>
    records.map((listed) => {
      const record = {
        ...oldAppointmentCancelStatusCompat(listed),
        movedTo: findNewVisit(EventsList, token, listed)?.requestid,
      };
      return {
        ...record,
        token,
        merged: merged[token],
        expectedVisit: findExpectedVisit(EventsList, token, listed),
        displayname: doctor?.displayname ?? record.displayname,
        _eventType: kind,
        _computedEventType: kind,
        // One besides today's visit may be of this day, too.
        __category: appointmentClassifier(record, kind === 'future' && isToday(record) ? 'now' : kind, delta),
        // Of a moved visit only the day is left: nobody waits for its hour, or in its queue.
        ...(isMoved(record) && { starttime: undefined, _eventType: 'future', _computedEventType: 'future' }),
      };
    });
  const { today, others } = visitsOf(EventsList, token);
  return [
    ...take('now', today && [today]),
    ...take('future', others),
    ...take('denied', EventsList.denied[token]),
    ...take('pending', EventsList.pending[token]),
  ];
}

/** The lists come in one by one: what a clinic has answered may still stand among the open requests. */
function once(listed: AppointmentRecord[]): AppointmentRecord[] {
  const isRequest = ({ _eventType }: AppointmentRecord) => _eventType === 'pending' || _eventType === 'newRequests';
  const answered = new Set(listed.filter((record) => !isRequest(record)).map(idOf));
  return listed.filter((record) => !isRequest(record) || !idOf(record) || !answered.has(idOf(record)));
}

const ofNewPatients = ({ EventsList, delta }: KnownAppointments): AppointmentRecord[] =>
  EventsList.newRequests
    .filter((request) => !appointmentShouldSkipNewRequest(request))
    .map(oldAppointmentCancelStatusCompat)
    .map((request) => ({
      ...request,
      _eventType: 'newRequests',
      _computedEventType: request.status && AppointmentStatusToEventTypeMapper[request.status],
      __category: appointmentClassifier(request, undefined, delta),
    }));

const { Booked, Expired, Responded } = InviteBookingStatus;
const settled = new Set<number | undefined>([Booked, Expired, Responded]);

/** The invitations that the patient can still answer. */
function openInvites({ Invites }: KnownAppointments, booked: AppointmentRecord[]): AppointmentRecord[] {
  const used = new Set(booked.map(({ bookinginvite }) => bookinginvite));
  return Invites.invitesList
    .flatMap((token) => Invites.inviteData[token] ?? [])
    .filter(({ invitetoken, status }) => !used.has(invitetoken) && !settled.has(status))
    .map((invite) => ({
      ...invite,
      status: '__invitetoken',
      token: invite.patienttoken,
      doctorname: invite.doctorname || doctorOf(invite),
      __category: invite.ignore ? 'ignored' : 'action_required',
    }));
}

const doctorOf = ({ doctorfirstname, doctormiddlename, doctorlastname }: Invite) =>
  namesCombiner([doctorfirstname, doctormiddlename, doctorlastname]);
