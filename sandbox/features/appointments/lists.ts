/*
 * Serves a patient's bookings as lists and single entries, and lets an open request be cancelled.
 * Most lists start from the record behind the caller's credential, while new-patient requests
 * start from the signed-in account. Status predicates then pick the bookings, and `shown` turns
 * each into its reply form. Single lookups and cancelling go through `ownBooking`, so a booking
 * the caller may not see is answered like an unknown id.
 */
import type { Hono } from 'hono';

import { formatPhilippineDay } from '../../philippineDays.ts';
import { parseTexts } from '../../requestBody.ts';
import { conversations } from '../messages/conversations.ts';
import { appointmentRecord } from './appointmentRecord.ts';
import type { AppointmentsDesk } from './appointments.ts';
import { type Booking, isOpen, isRefused, isTaken } from './Booking.ts';
import { ownBooking } from './ownBooking.ts';

/** What is booked, asked for and refused, by patient record or for a new patient; and taking a request back. */
export function listRoutes(api: Hono, practice: AppointmentsDesk) {
  const { book, now, records, sandbox, sessions } = practice;
  const shown = (booking: Booking) => appointmentRecord(sandbox, booking);

  api.get('/appointments', (call) => {
    const taken = book.ofRecord(records.require(call)).filter(isTaken);
    const today = formatPhilippineDay(now());
    const todays = taken.filter(({ day }) => day === today);
    // A consultation in progress wins, then the first that isn't cancelled, then whatever is
    // first. With 'Cancel' and 'Queued' today and neither in progress, the 'Queued' one is shown.
    // Without bookings today this is undefined, and JSON leaves `now` out.
    const current = todays.find(({ isNow }) => isNow) ?? todays.find(({ status }) => status !== 'Cancel') ?? todays[0];
    // Days compare as text, which works because the year comes first. Taken bookings from earlier
    // days appear in neither field.
    return call.json({ now: current && shown(current), future: taken.filter(({ day }) => day > today).map(shown) });
  });
  api.get('/appointments/requests', (call) =>
    call.json(book.ofRecord(records.require(call)).filter(isOpen).map(shown)),
  );
  api.get('/appointments/denied', (call) =>
    call.json(book.ofRecord(records.require(call)).filter(isRefused).map(shown)),
  );
  api.get('/appointments/newrequests', (call) => {
    const lastOf = ({ id }: Booking) => sandbox.use(conversations).of('request', id)[0];
    const requests = book.newRequestsOf(sessions.require(call));
    return call.json(requests.map((request) => ({ ...shown(request), lastMessage: lastOf(request) })));
  });

  for (const path of ['/appointments/apprequest', '/appointments/verificationrequest'])
    api.get(`${path}/:id`, (call) => {
      const booking = ownBooking(call, practice, call.req.param('id'));
      return call.json(booking ? shown(booking) : { result: -9 });
    });

  for (const [path, name] of [
    ['/appointments/cancel', 'requestid'],
    ['/patient/cancel', 'requesttoken'],
  ] as const)
    api.post(path, async (call) => {
      const { [name]: id, reason } = await parseTexts(call, name, 'reason');
      const booking = ownBooking(call, practice, id);
      // Bookings with a record are cancelled by `requestid`, those without one by `requesttoken`.
      // A mismatch gives -9, even if the caller owns the booking.
      const isOfThisKind = Boolean(booking?.record) === (name === 'requestid');
      if (!booking || !isOfThisKind || !isOpen(booking)) return call.json({ result: -9 });
      Object.assign(booking, { status: 'cancelled', reason });
      return call.json({ result: 1 });
    });
}
