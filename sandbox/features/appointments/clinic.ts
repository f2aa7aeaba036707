/*
 * Registers control endpoints that play the clinic's part, and a list of an account's bookings
 * whose buttons post to those endpoints. A call finds its booking, changes that shared object in
 * place, and answers with its record or with the id of a reminder. Accepting and refusing need a
 * request that is still open, and both notify the account's devices; the general change route does
 * neither. If a change leaves the status at "Complete", a survey is opened unless the booking
 * already has one.
 */
import type { Context } from 'hono';

import type { Button } from '../../control/Control.ts';
import { httpError } from '../../errorResponses.ts';
import { toInstant } from '../../philippineDays.ts';
import { parseChanges, parseTexts } from '../../requestBody.ts';
import { surveys } from '../surveys.ts';
import { appointmentRecord } from './appointmentRecord.ts';
import type { AppointmentsDesk } from './appointments.ts';
import { type Booking, isOpen, isTaken, statusNames } from './Booking.ts';
import { remind } from './invitations.ts';

/** Be the clinic: answer a request, move the queue, remind a patient. */
export function clinicControl(practice: AppointmentsDesk) {
  const { accounts, book, now, push, recordBook, sandbox } = practice;
  const { control } = sandbox;

  /** The clinic knows a visit by its entry in the queue as well. */
  const bookingIn = (call: Context): Booking => {
    // Both "a1b2" and "queue-a1b2" look up the booking "a1b2".
    const booking = book.find(call.req.param('id')?.replace('queue-', '') ?? '');
    if (!booking) throw httpError(404, 'There is no such request.');
    return booking;
  };
  const requestIn = (call: Context): Booking => {
    const booking = bookingIn(call);
    if (!isOpen(booking)) throw httpError(409, `That request waits for no answer: it is "${booking.status}".`);
    return booking;
  };
  const answer = (call: Context, booking: Booking) => call.json(appointmentRecord(sandbox, booking));
  const notify = ({ accountid, record, doctor }: Booking, type: string, body: string) => {
    // If the account isn't found, the device list is empty, and if the booking has no record, the
    // token is ''.
    const { devices = [] } = accounts.find(accountid) ?? {};
    const data = { type, token: record?.token ?? '' };
    push.send({ notification: { title: `Dr. ${doctor.name}`, body }, data }, [...devices]);
  };

  control.post(
    '/appointments/:id/accept',
    'The clinic accepts a request, for a `time` as in "09:30"; a new patient gets a record, or that of a `token`.',
    async (call) => {
      const booking = requestIn(call);
      const { time, token } = await parseTexts(call, 'time', 'token');
      // An empty time passes, since it is optional. "09:30" and "23:59" match, but "9:30" and
      // "24:00" don't. The check comes before the first change, so a bad time leaves the request
      // as it was.
      if (time && !/^([01]\d|2[0-3]):[0-5]\d$/.test(time)) throw httpError(400, 'A time is written as "09:30".');
      // A record that the booking already has wins over the token. Otherwise the token is looked
      // up, and a record is added only if that finds nothing. This must come before `notify`,
      // which sends the record's token.
      booking.record ??= recordBook.find(token) ?? recordBook.addFor(booking);
      Object.assign(booking, { status: 'Queued', time: time || booking.time, answered: now() });
      notify(booking, 'bookingaccept', 'Your booking request was accepted.');
      return answer(call, booking);
    },
  );

  control.post('/appointments/:id/refuse', 'The clinic refuses a request, with a `reason`.', async (call) => {
    const booking = requestIn(call);
    const { reason } = await parseTexts(call, 'reason');
    Object.assign(booking, { status: booking.record ? 'Denied' : 'reject', reason, answered: now() });
    notify(booking, 'bookingdenied', 'Your booking request was denied.');
    return answer(call, booking);
  });

  control.post(
    '/appointments/:id',
    'Moves the queue: `status`, as in "Serving", or how many patients are `ahead`. "Complete" opens the survey. Of a moved visit and the new one, either may be today’s (`isNow`) or marked (`confirmationstatus` 6).',
    async (call) => {
      const booking = bookingIn(call);
      Object.assign(booking, await parseChanges(call, Object.keys(booking)));
      // This tests the status after the merge, so a later change to a completed booking gets here
      // again. openSurvey therefore has to cope with repeated calls.
      if (booking.status === 'Complete') openSurvey(practice, booking);
      return answer(call, booking);
    },
  );

  control.post(
    '/appointments/:id/remind',
    'The clinic asks the patient to confirm an appointment, with a `message`.',
    async (call) => {
      const booking = bookingIn(call);
      const { message } = await parseTexts(call, 'message');
      return call.json({ id: remind(practice, booking, message) });
    },
  );

  control.section('Requests and appointments', ({ account }) =>
    // What has just been asked for stands on top, and stays there when it is answered.
    book
      .ofAccount(account)
      .reverse()
      .map((booking) => {
        const { patient, doctor, day, time, status } = booking;
        // If the time is '', the joined text would end in a space, as in "2026-03-01 ", so it is
        // trimmed.
        return {
          text: `${patient.firstname} at ${doctor.lastname ? 'Dr. ' : ''}${doctor.name}, ${`${day} ${time}`.trim()}: ${statusNames[status]}`,
          buttons: buttonsFor(booking),
        };
      }),
  );
}

/** Asks the patient how a finished consultation was. */
export function openSurvey({ sandbox }: AppointmentsDesk, booking: Booking) {
  const { accountid, doctor, record, day, virtual } = booking;
  const subject = {
    feedbacktype: virtual ? 'vc' : 'pc',
    token: record?.token,
    queuedate: toInstant(day),
  } as const;
  // The right side runs only while the booking has no survey, so a second call doesn't open
  // another.
  booking.surveyinfo ??= sandbox.use(surveys).open(accountid, `Consultation with Dr. ${doctor.name}`, subject);
}

function buttonsFor(booking: Booking): Button[] {
  const path = `/appointments/${booking.id}`;
  // The first schedule entry counts, whatever its weekday. If the schedule is empty, the fixed
  // time is used.
  const opening = booking.clinic.schedule[0]?.starttime.slice(11, 16) || '09:30';
  if (isOpen(booking))
    return [
      { label: 'Accept', post: `${path}/accept`, fields: { time: booking.time || opening } },
      { label: 'Refuse', post: `${path}/refuse`, fields: { reason: 'The clinic is fully booked.' } },
    ];
  if (!isTaken(booking)) return [];
  // All of these except "Remind" post to the general change route, so "Finish" also leads to the
  // survey. "Serve" and "Finish" reset `ahead` to 0, while "Skip" leaves it alone.
  return [
    { label: 'Move the queue', post: path, fields: { ahead: booking.ahead } },
    { label: 'Serve', post: path, body: { status: 'Serving', ahead: 0 } },
    { label: 'Finish', post: path, body: { status: 'Complete', ahead: 0 } },
    { label: 'Skip', post: path, body: { status: 'Skip' } },
    { label: 'Remind', post: `${path}/remind`, fields: { message: 'Please tell us whether you can come.' } },
  ];
}
