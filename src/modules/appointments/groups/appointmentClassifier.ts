import { daysFromToday, toPhilMoment } from '@/core/dates/philippineTime';

import type { ConsultationCategory, EventType } from '../constants';
import type { Appointment } from '../types';
import { wantsLetter } from './letter';
import { isMoved } from './stages';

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
  // Only the list of all has it: elsewhere the visit to which it was moved stands in its place.
  if (isMoved(record)) return 'combined';
  switch (status) {
    case 'payment':
      return 'action_required';
    case 'Pending':
    case 'loapending':
      return wantsLetter(record) ? 'action_required' : 'pending';
    case 'Queued':
      return daysFromToday(toPhilMoment(date), delta) > 0 ? 'future' : 'now';
    case 'Serving':
    case 'Skip':
    case 'Complete':
    case 'NoShow':
    case 'Cancel':
      return eventType === 'now' ? 'now' : 'future';
    case 'Denied':
    case 'reject':
    case 'autocancelled':
    case 'cancelled':
    case 'loareject':
      return 'declined';
    case 'voided':
    case 'Accept':
    case 'verify':
    case '__invitetoken':
    case '__apptConfirmation_pending':
    case '__apptConfirmation_confirmed':
    case '__apptConfirmation_moved':
    case undefined:
      return undefined;
    default:
      return status satisfies never;
  }
}
