import type { Context } from 'hono';

import type { AppointmentServices } from './appointments.ts';
import type { Booking } from './Booking.ts';

/**
 * Returns the booking with this id if the sender of the request is allowed to see it. An account can see its own
 * bookings, and all bookings for its patient records. The access token of a patient record only gives access to the
 * bookings for this record.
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
