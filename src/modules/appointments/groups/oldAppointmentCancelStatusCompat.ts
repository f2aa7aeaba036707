import type { Appointment } from '../types';

const oldNoResponseReason = 'Booking cancelled automatically because doctor did not respond.';
const newNoResponseReason = 'Booking cancelled automatically due to no response from the provider.';

/**
 * Converts booking requests that were cancelled before the back end had a status for cancelled requests. Such requests
 * have the status of a declined request. Only the reason shows that the patient or the back end has cancelled them.
 */
export function oldAppointmentCancelStatusCompat<AnyAppointment extends Appointment>(
  appointment: AnyAppointment,
): AnyAppointment {
  const { status, reason = '' } = appointment;
  const isDeclined = status === 'reject' || status === 'Denied';
  const isCancelledByPatient = isDeclined && reason.startsWith('Patient Cancelled:');
  if (isCancelledByPatient) return { ...appointment, status: 'cancelled' };
  if (reason !== oldNoResponseReason) return appointment;
  // The status `autocancelled` already means that the clinic hasn't responded.
  if (isDeclined) return { ...appointment, status: 'autocancelled', reason: '' };
  return { ...appointment, reason: newNoResponseReason };
}
