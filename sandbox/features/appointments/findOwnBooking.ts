import type { Context } from 'hono';

import type { AppointmentServices } from './appointments.ts';
import type { Booking } from './Booking.ts';

/**
 * Returns the booking with this id if the caller is allowed to see it. The caller is either signed in to an account, or
 * uses the access token of a patient record. An account can see its own bookings, and all bookings for the patient
 * records that were added to it.
 */
export function findOwnBooking(
  context: Context,
  { appointmentStore, requireRecord, sessions }: AppointmentServices,
  id: string,
): Booking | undefined {
  const booking = appointmentStore.find(id);
  const account = sessions.findAccount(context);
  if (!account) {
    const record = requireRecord(context);
    return booking?.record === record ? booking : undefined;
  }
  const isOwnBooking = booking?.accountid === account.id || booking?.record?.claimedBy.has(account.id);
  return isOwnBooking ? booking : undefined;
}
