import type { Context } from 'hono';

import type { AppointmentsDesk } from './appointments.ts';
import type { Booking } from './Booking.ts';

/** A booking by its id for whoever may see it: its record's credential, or the account that asked for it. */
export function ownBooking(
  call: Context,
  { book, records, sessions }: AppointmentsDesk,
  id: string,
): Booking | undefined {
  const booking = book.find(id);
  const account = sessions.find(call);
  if (!account) return booking?.record === records.require(call) ? booking : undefined;
  const isTheirs = booking?.accountid === account.id || booking?.record?.holders.has(account.id);
  return isTheirs ? booking : undefined;
}
