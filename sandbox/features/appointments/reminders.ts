/*
 * Shows reminders to the accounts they concern, records the patient's answer, and offers or
 * declines records that match an account's number. `find` guards both routes for a single
 * reminder, and `reply` builds their shared answer from the booking and its reminder. `unclaimed`
 * serves both the listing and the declining, so what is declined is what would have been listed.
 * State lives on the booking, its reminder and the record's `holders` and `declined` sets.
 */
import type { Hono } from 'hono';

import type { statusResponseSchema, unclaimedResponseSchema } from '@/modules/appointmentConfirmations/schemas';

import { formatPhilippineDay, toInstant } from '../../philippineDays.ts';
import { parseTexts } from '../../requestBody.ts';
import { withKnownFields } from '../../responseTypes.ts';
import type { AppointmentsDesk } from './appointments.ts';
import type { Booking, Reminder } from './Booking.ts';

/** Reminders that ask the patient to confirm an appointment, also for records that no account has claimed yet. */
export function reminderRoutes(api: Hono, practice: AppointmentsDesk) {
  const { book, now, sessions } = practice;

  const reply = (booking: Booking, reminder: Reminder) => {
    const { clinic, doctor, patient, record, day, time } = booking;
    // Derived on each reply, so the stored status stays 'pending'. The appointment's own day
    // doesn't count as over: a reminder for 2025-03-01 turns 'expired' in replies on 2025-03-02.
    const isOver = reminder.status === 'pending' && day < formatPhilippineDay(now());
    return withKnownFields<typeof statusResponseSchema, 'clinicinfo' | 'doctorinfo'>()({
      result: 1,
      confirmationstatus: isOver ? 'expired' : reminder.status,
      extradata: {
        applink: `${practice.sandbox.origin('site')}/appointment?reminderid=${reminder.id}`,
        apptdate: toInstant(day, time || undefined),
        queuedate: toInstant(day),
        token: record?.token,
        accesstoken: reminder.accesstoken,
        apptid: reminder.rescheduledTo ?? booking.id,
        message: reminder.message,
        clinicinfo: clinic,
        doctorinfo: doctor,
        patientinfo: patient,
      },
    });
  };

  const unclaimed = ({ id, mobilenumber }: { id: string; mobilenumber: string }) =>
    book.reminded().flatMap(({ record }) => {
      // A record leaves the offers as soon as the account holds or declines it. Bookings without a
      // record make this undefined and add nothing.
      const isWaiting = record && !record.holders.has(id) && !record.declined.has(id);
      return isWaiting && record.patient.mobilenumber === mobilenumber ? [record] : [];
    });

  // Comes before the ':id' route on purpose: Hono uses the first matching handler that answers,
  // and ':id' would also match 'unverifiedtokens'.
  api.get('/appointmentconfirmation/unverifiedtokens', (call) => {
    const data = unclaimed(sessions.require(call)).map(({ token, doctor, patient }) => ({
      token,
      doctor: {
        fullname: doctor.name,
        profileurl: doctor.profile_url,
        provider: doctor.provider,
        hidesalutation: doctor.hideSalutation,
        mainspecialty: doctor.mainspecialty,
      },
      patient: { fullname: `${patient.firstname} ${patient.lastname}` },
    }));
    return call.json(withKnownFields<typeof unclaimedResponseSchema>()({ result: 1, data }));
  });
  api.delete('/appointmentconfirmation/unverifiedtokens', (call) => {
    const account = sessions.require(call);
    // Marks the account on every record now on offer. `unclaimed` has built its array before the
    // loop starts, so changing the sets here doesn't disturb the iteration.
    for (const record of unclaimed(account)) record.declined.add(account.id);
    return call.json({ result: 1 });
  });

  /** The reminded booking, for the account that holds the record or has the number that the clinic reminded. */
  const find = (id: string, account: { id: string; mobilenumber: string }) => {
    const booking = book.withReminder(id);
    // Either link is enough. The number is that of the booking's patient, so an account can open a
    // reminder before it holds the record, and also when the booking has no record.
    const isTheirs = booking?.record?.holders.has(account.id) || booking?.patient.mobilenumber === account.mobilenumber;
    return isTheirs && booking?.reminder ? { booking, reminder: booking.reminder } : undefined;
  };

  api.get('/appointmentconfirmation/:id', (call) => {
    const found = find(call.req.param('id'), sessions.require(call));
    return call.json(found ? reply(found.booking, found.reminder) : { result: 0 });
  });
  api.post('/appointmentconfirmation/:id', async (call) => {
    const found = find(call.req.param('id'), sessions.require(call));
    const { patientresponse } = await parseTexts(call, 'patientresponse');
    const isAnswer = patientresponse === 'confirm' || patientresponse === 'reject';
    // Nothing changes until all three conditions hold. Moving the appointment sets the reminder to
    // 'rescheduled', so it can't be confirmed or rejected afterwards.
    if (!found || !isAnswer || found.reminder.status !== 'pending') return call.json({ result: 0 });
    found.reminder.status = patientresponse === 'confirm' ? 'confirmed' : 'rejected';
    // Rejecting gives up the appointment too, while confirming leaves the booking's status alone.
    if (patientresponse === 'reject') found.booking.status = 'Cancel';
    return call.json(reply(found.booking, found.reminder));
  });
}
