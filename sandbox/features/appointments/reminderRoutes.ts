/*
 * Lets a signed-in account read a reminder, answer it, and see or decline records that carry its
 * mobile number. Both routes for a single reminder go through `findReminder`, which checks access,
 * and reply through `formatReminder`. An answer changes the stored reminder and, for a rejection,
 * the booking as well. Offers come from `findUnclaimedRecords`, which is worked out again on each
 * call, so a declined record drops out without a separate list to update.
 */
import type { Hono } from 'hono';

import type { statusResponseSchema, unverifiedResponseSchema } from '@/modules/appointmentConfirmations/schemas';

import { dayToISO, formatPhilippineDay } from '../../philippineDays.ts';
import { parseTexts } from '../../requestBody.ts';
import { checkResponseType } from '../../responseTypes.ts';
import type { AppointmentServices } from './appointments.ts';
import type { Booking, Reminder } from './Booking.ts';

/** Adds the routes for reminders, which ask patients to confirm an appointment. */
export function addReminderRoutes(api: Hono, services: AppointmentServices) {
  const { appointmentStore, getCurrentTime, sandbox, sessions } = services;

  const formatReminder = (booking: Booking, reminder: Reminder) => {
    const { clinic, doctor, patient, record, day, time } = booking;
    // Expiry is worked out for the reply and not stored: the reminder itself stays 'pending'. A
    // pending reminder for 2025-03-01 reads as 'expired' from 2025-03-02 on, but still as
    // 'pending' on the day itself. Answered reminders keep their own status however old they are.
    const isExpired = reminder.status === 'pending' && day < formatPhilippineDay(getCurrentTime());
    return checkResponseType<typeof statusResponseSchema, 'clinicinfo' | 'doctorinfo'>()({
      result: 1,
      confirmationstatus: isExpired ? 'expired' : reminder.status,
      extradata: {
        applink: `${sandbox.getOrigin('site')}/appointment?reminderid=${reminder.id}`,
        apptdate: dayToISO(day, time || undefined),
        queuedate: dayToISO(day),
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

  /**
   * Returns the patient records that the app offers to add to the account. These are records with the account's mobile
   * number whose patient got a reminder of an appointment, unless they were added or declined before.
   */
  const findUnclaimedRecords = (account: { id: string; mobilenumber: string }) =>
    appointmentStore.findWithReminders().flatMap(({ record }) => {
      // Returning an empty or one-item array lets `flatMap` filter and unwrap in one step.
      // Bookings of new patients have no record, so there is nothing to offer.
      if (!record) return [];
      const isUnclaimed = !record.claimedBy.has(account.id) && !record.declinedBy.has(account.id);
      const hasSameNumber = record.patient.mobilenumber === account.mobilenumber;
      return isUnclaimed && hasSameNumber ? [record] : [];
    });

  // Must stay registered before '/appointmentconfirmation/:id'. Hono tries handlers in the order
  // of registration, so the other order would look for a reminder with the id 'unverifiedtokens'.
  api.get('/appointmentconfirmation/unverifiedtokens', (context) => {
    const unclaimedRecords = findUnclaimedRecords(sessions.requireAccount(context));
    const data = unclaimedRecords.map(({ token, doctor, patient }) => ({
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
    return context.json(checkResponseType<typeof unverifiedResponseSchema>()({ result: 1, data }));
  });
  api.delete('/appointmentconfirmation/unverifiedtokens', (context) => {
    const account = sessions.requireAccount(context);
    // Declining covers all records offered at this moment, not a single one. The same set is read
    // by `findUnclaimedRecords`, so these records are no longer offered to this account, while
    // other accounts are unaffected.
    for (const record of findUnclaimedRecords(account)) record.declinedBy.add(account.id);
    return context.json({ result: 1 });
  });

  /** Finds a reminder. The account must contain the patient record, or have the mobile number of the patient. */
  const findReminder = (reminderId: string, account: { id: string; mobilenumber: string }) => {
    const booking = appointmentStore.findByReminder(reminderId);
    // A booking without a record still passes through here; it can then be matched only by the
    // patient's mobile number below.
    if (!booking?.reminder) return undefined;
    const hasClaimedRecord = booking.record?.claimedBy.has(account.id);
    const hasSameNumber = booking.patient.mobilenumber === account.mobilenumber;
    return hasClaimedRecord || hasSameNumber ? { booking, reminder: booking.reminder } : undefined;
  };

  api.get('/appointmentconfirmation/:id', (context) => {
    // The empty object keeps the destructuring from throwing when nothing is found. An unknown
    // reminder and one of another patient both end as `result: 0`.
    const { booking, reminder } = findReminder(context.req.param('id'), sessions.requireAccount(context)) ?? {};
    return context.json(booking && reminder ? formatReminder(booking, reminder) : { result: 0 });
  });
  api.post('/appointmentconfirmation/:id', async (context) => {
    const { booking, reminder } = findReminder(context.req.param('id'), sessions.requireAccount(context)) ?? {};
    const { patientresponse } = await parseTexts(context, 'patientresponse');
    const isValidResponse = patientresponse === 'confirm' || patientresponse === 'reject';
    if (!booking || !reminder || !isValidResponse) return context.json({ result: 0 });
    // A reminder is answered once. After 'confirmed', 'rejected' or 'rescheduled', another answer
    // gets `result: 0` and leaves the booking as it is.
    if (reminder.status !== 'pending') return context.json({ result: 0 });

    reminder.status = patientresponse === 'confirm' ? 'confirmed' : 'rejected';
    // Only a rejection touches the booking; a confirmation changes the reminder alone. The reply
    // is formatted after both changes, so it carries the new status.
    if (patientresponse === 'reject') booking.status = 'Cancel';
    return context.json(formatReminder(booking, reminder));
  });
}
