/*
 * Lets a tester act as the clinic, through endpoints and through a section of buttons that post to
 * the same endpoints. Each handler first resolves the booking from the path, then reads the body,
 * and works on the stored object directly, so the section shows the new state when it is built
 * again. Answering a request sets the outcome before the patient is notified. The general endpoint
 * can set a status without those checks and messages, and it also triggers the survey when the
 * consultation is complete.
 */
import type { Context } from 'hono';

import type { Button } from '../../control/Control.ts';
import { httpError } from '../../errorResponses.ts';
import { dayToISO } from '../../philippineDays.ts';
import { parseChanges, parseTexts } from '../../requestBody.ts';
import { surveyFeature } from '../surveys.ts';
import type { AppointmentServices } from './appointments.ts';
import { type Booking, isAccepted, isOpenRequest, statusNames } from './Booking.ts';
import { formatAppointment } from './formatAppointment.ts';
import { notifyPatient, sendReminder } from './inviteControl.ts';

/** Adds the /control endpoints that simulate what a clinic does with a booking request or an appointment. */
export function addClinicControl(services: AppointmentServices) {
  const { appointmentStore, getCurrentTime, recordStore, sandbox } = services;
  const { control } = sandbox;

  const requireBooking = (context: Context): Booking => {
    // The path can also contain the appointment's id in the clinic's queue, such as "queue-a1b2".
    const id = context.req.param('id')?.replace('queue-', '') ?? '';
    // A missing id becomes '', so it takes the same path as an unknown one and ends in the 404
    // response if nothing is found.
    const booking = appointmentStore.find(id);
    if (!booking) throw httpError(404, 'There is no such request or appointment.');
    return booking;
  };
  // Accepting and refusing both start here. The 409 error ends the handler before it reads the
  // body or touches the booking.
  const requireOpenRequest = (context: Context): Booking => {
    const booking = requireBooking(context);
    if (!isOpenRequest(booking)) throw httpError(409, `This request is not open. Its status is "${booking.status}".`);
    return booking;
  };
  const respondWithBooking = (context: Context, booking: Booking) => context.json(formatAppointment(sandbox, booking));
  // The token is '' when the clinic refuses a new patient, who has no record. On acceptance the
  // record is assigned first, so its token is sent.
  const notify = ({ accountid, record, doctor }: Booking, type: string, text: string) =>
    notifyPatient(services, { accountid, doctor, text, data: { type, token: record?.token ?? '' } });

  control.post(
    '/appointments/:id/accept',
    'The clinic accepts a request, optionally for a `time` such as "09:30". A new patient gets a patient record, or the existing one with this `token`.',
    async (context) => {
      const booking = requireOpenRequest(context);
      const { time, token } = await parseTexts(context, 'time', 'token');
      const isValidTime = !time || /^([01]\d|2[0-3]):[0-5]\d$/.test(time);
      if (!isValidTime) throw httpError(400, 'The time must have the form "09:30".');
      // The `token` matters only for a booking without a record: "??=" skips both calls if there
      // is one. A token that matches nothing leads to a new record, not to an error.
      booking.record ??= recordStore.find(token) ?? recordStore.addForRequest(booking);
      // Without a `time` in the request, the booking keeps the one it had. For example, '' with a
      // booked "14:00" stays "14:00".
      Object.assign(booking, { status: 'Queued', time: time || booking.time, answered: getCurrentTime() });
      notify(booking, 'bookingaccept', 'Your booking request was accepted.');
      return respondWithBooking(context, booking);
    },
  );

  control.post('/appointments/:id/refuse', 'The clinic rejects a request, with a `reason`.', async (context) => {
    const booking = requireOpenRequest(context);
    const { reason } = await parseTexts(context, 'reason');
    // The status depends on whether the patient is known: "Denied" with a record, "reject" without
    // one.
    Object.assign(booking, { status: booking.record ? 'Denied' : 'reject', reason, answered: getCurrentTime() });
    notify(booking, 'bookingdenied', 'Your booking request was denied.');
    return respondWithBooking(context, booking);
  });

  control.post(
    '/appointments/:id',
    'Changes an appointment, for example its `status` to "Serving", or the number of patients `ahead` in the queue. The status "Complete" also sends the survey. `isNow` makes an appointment the current one, if the patient has several today. `confirmationstatus` 6 marks a rescheduled appointment.',
    async (context) => {
      const booking = requireBooking(context);
      // The names passed here are the properties that the booking has at this moment. One that was
      // never set isn't among them.
      const changes = await parseChanges(context, Object.keys(booking));
      Object.assign(booking, changes);
      // The test uses the merged booking, not `changes`, so it also holds when a completed booking
      // gets some other change. sendSurvey then keeps the existing survey.
      if (booking.status === 'Complete') sendSurvey(services, booking);
      return respondWithBooking(context, booking);
    },
  );

  control.post(
    '/appointments/:id/remind',
    'The clinic asks the patient to confirm an appointment, with a `message`.',
    async (context) => {
      const booking = requireBooking(context);
      const { message } = await parseTexts(context, 'message');
      return context.json({ id: sendReminder(services, booking, message) });
    },
  );

  control.addSection('Requests and appointments', ({ account }) => {
    // Reversing puts the newest booking on top only as long as `findByAccount` returns the
    // bookings in the order in which they were added.
    const newestFirst = appointmentStore.findByAccount(account).reverse();
    return newestFirst.map((booking) => ({ text: describeBooking(booking), buttons: createButtons(booking) }));
  });
}

/** Sends the survey about a finished consultation, unless the patient already has it. */
export function sendSurvey({ sandbox }: AppointmentServices, booking: Booking) {
  const { accountid, doctor, record, day, virtual } = booking;
  const title = `Consultation with Dr. ${doctor.name}`;
  const subject = {
    // "vc" is a video consultation, and "pc" is a physical consultation at the clinic.
    feedbacktype: virtual ? 'vc' : 'pc',
    token: record?.token,
    queuedate: dayToISO(day),
  } as const;
  const { createSurvey } = sandbox.getFeature(surveyFeature);
  // `createSurvey` is called only if `surveyinfo` is null or undefined. Storing its result on the
  // booking is what prevents a second survey.
  booking.surveyinfo ??= createSurvey({ accountid, title, subject });
}

/**
 * A doctor without a last name is shown without "Dr.", and a booking without a time shows just the
 * day, with no space before the colon.
 */
function describeBooking({ patient, doctor, day, time, status }: Booking): string {
  const doctorName = doctor.lastname ? `Dr. ${doctor.name}` : doctor.name;
  const dayAndTime = time ? `${day} ${time}` : day;
  return `${patient.firstname} at ${doctorName}, ${dayAndTime}: ${statusNames[status]}`;
}

/**
 * Offers only the actions that fit the booking's state: an answer for an open request, queue
 * actions and a reminder for an accepted one, and nothing otherwise. The paths must match the
 * endpoints registered above.
 */
function createButtons(booking: Booking): Button[] {
  const path = `/appointments/${booking.id}`;
  if (isOpenRequest(booking)) {
    // The start time is a text such as "1970-01-01T09:30:00.000Z". `slice` returns the part "09:30".
    const openingTime = booking.clinic.schedule[0]?.starttime.slice(11, 16) || '09:30';
    // A time that is already on the booking is suggested first, then the start of the first
    // schedule entry, and "09:30" if the clinic has no schedule.
    return [
      { label: 'Accept', postPath: `${path}/accept`, editableFields: { time: booking.time || openingTime } },
      { label: 'Reject', postPath: `${path}/refuse`, editableFields: { reason: 'The clinic is fully booked.' } },
    ];
  }
  if (!isAccepted(booking)) return [];
  // `ahead` is the number of patients before this patient in the clinic's queue.
  return [
    { label: 'Change the queue', postPath: path, editableFields: { ahead: booking.ahead } },
    { label: 'Start', postPath: path, fixedFields: { status: 'Serving', ahead: 0 } },
    { label: 'Finish', postPath: path, fixedFields: { status: 'Complete', ahead: 0 } },
    { label: 'Skip', postPath: path, fixedFields: { status: 'Skip' } },
    {
      label: 'Send reminder',
      postPath: `${path}/remind`,
      editableFields: { message: 'Please tell us whether you can come.' },
    },
  ];
}
