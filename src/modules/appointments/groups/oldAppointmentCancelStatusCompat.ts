import type { Appointment } from '../types';

const noResponseReason = 'Booking cancelled automatically because doctor did not respond.';

/** Older cancellations have a declined status. Only the reason tells that they were cancelled. */
export function oldAppointmentCancelStatusCompat<Record extends Appointment>(record: Record): Record {
  const { status, reason = '' } = record;
  const isDeclined = status === 'reject' || status === 'Denied';
  if (isDeclined && reason.startsWith('Patient Cancelled:')) return { ...record, status: 'cancelled' };
  if (reason !== noResponseReason) return record;
  if (isDeclined) return { ...record, status: 'autocancelled', reason: '' };
  return { ...record, reason: 'Booking cancelled automatically due to no response from the provider.' };
}
