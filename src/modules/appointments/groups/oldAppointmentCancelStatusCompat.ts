import type { Appointment } from '../types';

const noResponse = 'Booking cancelled automatically because doctor did not respond.';

/** Older cancellations came as refusals, with a reason that tells them apart. */
export function oldAppointmentCancelStatusCompat<Record extends Appointment>(record: Record): Record {
  const { status, reason = '' } = record;
  const isRefused = status === 'reject' || status === 'Denied';
  if (isRefused && reason.startsWith('Patient Cancelled:')) return { ...record, status: 'cancelled' };
  if (reason !== noResponse) return record;
  if (isRefused) return { ...record, status: 'autocancelled', reason: '' };
  return { ...record, reason: 'Booking cancelled automatically due to no response from the provider.' };
}
