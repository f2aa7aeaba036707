import { AppointmentConfirmationReminderStatus } from '@/modules/appointments/constants';

import type { Consultation } from '../types';

const { Pending, Confirmed, DoctorConfirmed } = AppointmentConfirmationReminderStatus;

export function reminderKey({ confirmationstatus }: Consultation) {
  if (confirmationstatus === Pending) return '__apptConfirmation_pending';
  if (confirmationstatus === Confirmed || confirmationstatus === DoctorConfirmed) return '__apptConfirmation_confirmed';
  return undefined;
}

/** What a badge tells of: an invitation first, then a reminder, then the record's own status. */
export const statusKey = (record: Consultation): Consultation['status'] =>
  record.invitetoken ? '__invitetoken' : (reminderKey(record) ?? record.status);
