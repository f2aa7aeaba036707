import type { Context } from 'hono';
import { HTTPException } from 'hono/http-exception';

import { fieldsOf, textsOf } from '../../fields.ts';
import { appointmentRecord } from './appointmentRecord.ts';
import type { Practice } from './appointments.ts';
import type { Booking } from './Booking.ts';

/** Be the clinic: answer a request, move the queue, remind a patient. */
export function clinicControl(practice: Practice) {
  const { accounts, book, now, push, recordBook, sandbox } = practice;
  const { control } = sandbox;

  const bookingIn = (call: Context): Booking => {
    const booking = book.find(call.req.param('id') ?? '');
    if (!booking) throw new HTTPException(404, { message: 'There is no such request.' });
    return booking;
  };
  const answer = (call: Context, booking: Booking) => call.json(appointmentRecord(sandbox, booking));
  const notify = ({ accountid, record, doctor }: Booking, type: string, body: string) => {
    const { devices = [] } = accounts.find(accountid) ?? {};
    const data = { type, token: record?.token ?? '' };
    push.send({ notification: { title: `Dr. ${doctor.name}`, body }, data }, [...devices]);
  };

  /** A new patient gets a record with it. `time` is the time of the appointment, as in "09:30". */
  control.post('/appointments/:id/accept', async (call) => {
    const booking = bookingIn(call);
    const { doctor, patient, accountid } = booking;
    const { time } = await textsOf(call, 'time');
    booking.record ??= recordBook.add({ doctor, patient, holders: new Set([accountid]) });
    Object.assign(booking, { status: 'Queued', time: time || booking.time, answered: now() });
    notify(booking, 'bookingaccept', 'Your booking request was accepted.');
    return answer(call, booking);
  });

  control.post('/appointments/:id/refuse', async (call) => {
    const booking = bookingIn(call);
    const { reason } = await textsOf(call, 'reason');
    Object.assign(booking, { status: booking.record ? 'Denied' : 'reject', reason, answered: now() });
    notify(booking, 'bookingdenied', 'Your booking request was denied.');
    return answer(call, booking);
  });

  /** Moves the queue: `status`, as in "Serving", or how many patients are `ahead`. */
  control.post('/appointments/:id', async (call) => {
    const booking = bookingIn(call);
    Object.assign(booking, await fieldsOf(call));
    return answer(call, booking);
  });

  control.post('/appointments/:id/remind', async (call) => {
    const booking = bookingIn(call);
    const { message } = await textsOf(call, 'message');
    const id = `reminder${booking.id}`;
    booking.reminder = { id, accesstoken: `confirm${booking.id}`, status: 'pending', message };
    return call.json({ id });
  });
}
