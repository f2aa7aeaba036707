import type { Appointment } from '../types';

const oldNoResponseReason = 'Booking cancelled automatically because doctor did not respond.';
const newNoResponseReason = 'Booking cancelled automatically due to no response from the provider.';

/**
 * Gives old cancelled booking requests the status "cancelled" or "autocancelled". The back end has saved them as
 * declined requests, and only `reason` shows that they were cancelled.
 */
export function oldAppointmentCancelStatusCompat<AnyAppointment extends Appointment>(
  appointment: AnyAppointment,
): AnyAppointment {
  const { status, reason = '' } = appointment;
  const isDeclined = status === 'reject' || status === 'Denied';
  const isCancelledByPatient = isDeclined && reason.startsWith('Patient Cancelled:');
  if (isCancelledByPatient) return { ...appointment, status: 'cancelled' };
  if (reason !== oldNoResponseReason) return appointment;
  // Remove the reason, because `autocancelled` already means that the clinic hasn't responded.
  if (isDeclined) return { ...appointment, status: 'autocancelled', reason: '' };
  return { ...appointment, reason: newNoResponseReason };
}
