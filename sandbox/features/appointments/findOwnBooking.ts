import type { Context } from 'hono';

import type { AppointmentServices } from './appointments.ts';
import type { Booking } from './Booking.ts';

/**
 * Finds a booking by its id, if the sender of the request is allowed to see the booking. The request contains the
 * access token of the booking's patient record, or of an account that made the booking or has claimed that record.
 */
export function findOwnBooking(
  context: Context,
  { appointmentStore, records, sessions }: AppointmentServices,
  id: string,
): Booking | undefined {
  const booking = appointmentStore.find(id);
  const account = sessions.findAccount(context);
  if (!account) {
    const record = records.requireRecord(context);
    return booking?.record === record ? booking : undefined;
  }
  const isOwnBooking = booking?.accountid === account.id || booking?.record?.claimedBy.has(account.id);
  return isOwnBooking ? booking : undefined;
}
