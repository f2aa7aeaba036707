import type { Context } from 'hono';

import type { AppointmentServices } from './appointments.ts';
import type { Booking } from './Booking.ts';

/**
 * Returns the booking with this id if the request is allowed to see it. For this, the request needs the access token of
 * the booking's patient record, of the account that made the booking, or of an account that has claimed the record.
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
