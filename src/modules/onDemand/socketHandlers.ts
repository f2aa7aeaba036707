import { parseWith } from '@/core/schemas/parseAs';
import { store } from '@/core/store/store';
import { pollForNewRecord } from '@/modules/accounts/details';

import { bookingEventSchema } from './schemas';
import { refreshODBooking, refreshODBookingList } from './service';

/** The event for a changed on-demand booking only contains its ID, so the booking is fetched again. */
export function socket__odBookingChange(event: unknown): void {
  const bookingEvent = parseWith(bookingEventSchema, event);
  if (!bookingEvent) return;
  const { requestid: bookingID } = bookingEvent;
  const isBookingListed = store.getState().OnDemand.bookings.some(({ _id }) => _id === bookingID);
  refreshODBooking(bookingID);
  // A booking from another device isn't in the stored list yet, and `refreshODBooking` doesn't add it.
  if (!isBookingListed) refreshODBookingList();
}

/**
 * Fetches the patient record that the back end creates when a doctor accepts a booking. Without this record, the app
 * can't receive the doctor's call.
 */
export function socket__odBookingAccept(event: unknown): void {
  socket__odBookingChange(event);
  void pollForNewRecord();
}
