import { daysFromToday, toPhilMoment } from '@/core/dates/philippineTime';

import type { AppointmentListName, ConsultationCategory } from '../constants';
import type { Appointment } from '../types';
import { requiresLOA } from './loa';
import { isMoved } from './stages';

/** Returns the category in which the screens show an appointment, or `undefined` if they don't show it. */
export function appointmentClassifier(
  appointment: Appointment,
  listName?: AppointmentListName,
  serverClockOffset?: number | null,
): ConsultationCategory | undefined {
  const { status, date } = appointment;
  // A moved appointment only appears in `combined`, the list that contains the appointments of several categories.
  if (isMoved(appointment)) return 'combined';
  switch (status) {
    case 'payment':
      return 'action_required';
    case 'Pending':
    case 'loapending':
      return requiresLOA(appointment) ? 'action_required' : 'pending';
    case 'Queued': {
      const isAfterToday = daysFromToday(toPhilMoment(date), serverClockOffset) > 0;
      return isAfterToday ? 'future' : 'now';
    }
    case 'Serving':
    case 'Skip':
    case 'Complete':
    case 'NoShow':
    case 'Cancel':
      return listName === 'now' ? 'now' : 'future';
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
