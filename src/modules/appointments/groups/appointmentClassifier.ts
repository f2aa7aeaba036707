import { daysFromToday, toPhilMoment } from '@/core/dates/philippineTime';

import {
  AcceptedAndFutureStatuses,
  AppointmentStatusToEventTypeMapper,
  type ConsultationCategory,
  type EventType,
} from '../constants';
import type { Appointment } from '../types';
import { isOff } from './stages';

/** Whether this part of a letter of authorisation was given. */
export const isLOAFieldValueOK = (value?: string) => Boolean(value) && value !== 'na';

/** The insurer wants its letter before an online consultation; at the clinic the patient can hand it over. */
export const wantsLetter = ({ hmo, virtual, virtualconsult, memberid, loacode, loafileurl }: Appointment) =>
  hmo && (virtual || virtualconsult) && ![memberid, loacode, loafileurl].every(isLOAFieldValueOK);

/**
 * The group in which an appointment is shown; none for one that is not to be seen. `eventType` is the list that it came
 * in, `delta` how far the server's clock is ahead.
 */
export function appointmentClassifier(
  record: Appointment,
  eventType?: EventType,
  delta?: number | null,
): ConsultationCategory | undefined {
  const { status, date } = record;
  if (!status) return;
  if (AppointmentStatusToEventTypeMapper[status] === 'denied') return 'declined';
  if (status === 'payment') return 'action_required';
  if (status === 'Pending' || status === 'loapending') return wantsLetter(record) ? 'action_required' : 'pending';
  // On the day from which a visit was moved there is nothing to wait for.
  if (status === 'Queued') return isOff(record) || daysFromToday(toPhilMoment(date), delta) > 0 ? 'future' : 'now';
  if (AcceptedAndFutureStatuses.has(status)) return eventType === 'now' ? 'now' : 'future';
  return undefined;
}
