import { day, toISO } from '../../clock.ts';
import { httpError } from '../../errorResponses.ts';
import { parseBody } from '../../requestBody.ts';
import type { Doctor } from '../../samples/doctor.ts';
import type { AppointmentsDesk } from './appointments.ts';
import type { Booking } from './Booking.ts';
import { findNextOpenDay } from './blockOff.ts';
import { inviteFees } from './invites.ts';

function notify(
  { accounts, push }: AppointmentsDesk,
  accountid: string,
  doctor: Doctor,
  body: string,
  data: Record<string, string>,
) {
  const { devices = [] } = accounts.find(accountid) ?? {};
  push.send({ notification: { title: `Dr. ${doctor.name}`, body }, data }, [...devices]);
}

/** Asks the patient to confirm an appointment; gives the reminder's id. */
export function remind(practice: AppointmentsDesk, booking: Booking, message = ''): string {
  const id = `reminder${booking.id}`;
  booking.reminder = { id, accesstoken: `confirm${booking.id}`, status: 'pending', message };
  const data = { type: 'appointmentconfirmationreminder', reminderid: id };
  notify(practice, booking.accountid, booking.doctor, 'Please confirm your appointment.', data);
  return id;
}

/** What a clinic begins by itself, also for a record that the account hasn't claimed. */
export function invitationControl(practice: AppointmentsDesk) {
  const { accounts, book, invites, now, recordBook } = practice;
  const { control } = practice.sandbox;

  const visitFor = (accountid = '', token = '') => {
    const record = recordBook.find(token);
    const clinic = record?.doctor.clinics.find(({ virtual }) => !virtual);
    if (!accounts.find(accountid)) throw httpError(404, 'There is no such account.');
    if (!record || !clinic) throw httpError(404, 'There is no such record at a doctor with a clinic.');
    const { doctor, patient } = record;
    return { accountid, record, doctor, patient, clinic, day: findNextOpenDay(clinic, now(), 5) };
  };

  control.post(
    '/accounts/:account/invites/:token',
    "A record's clinic invites the patient to book a visit, for so many `pesos` or at its usual price.",
    async (call) => {
      const visit = visitFor(call.req.param('account'), call.req.param('token'));
      const { pesos = 0 } = await parseBody(call);
      if (typeof pesos !== 'number' || pesos < 0) throw httpError(400, 'The pesos must be a number.');
      const { invitetoken } = invites.add({
        ...visit,
        preferredtime: '10:00',
        expirydate: toISO(now() + 4 * day),
        reasonforvisit: 'Follow-up',
        ...(pesos && { invitefeetype: inviteFees.fixed, fee: pesos }),
      });
      notify(practice, visit.accountid, visit.doctor, 'You are invited to book.', { type: 'invite', invitetoken });
      return call.json({ invitetoken });
    },
  );

  control.post(
    '/accounts/:account/reminders/:token',
    "A record's clinic enters a visit by itself, and asks the patient to confirm it.",
    (call) => {
      const visit = visitFor(call.req.param('account'), call.req.param('token'));
      const booking = book.add({ ...visit, time: '10:00', status: 'Queued', complaint: 'Follow-up' });
      visit.record.declined.delete(visit.accountid);
      return call.json({ id: remind(practice, booking) });
    },
  );

  control.section('Invitations and reminders', ({ account, own, daughters, waiting }) =>
    [own, daughters, waiting].map(({ token, doctor, patient, holders }) => ({
      text: `Dr. ${doctor.name} for ${patient.firstname}${holders.has(account.id) ? '' : ' (not claimed)'}`,
      buttons: [
        { label: 'Invite', post: `/accounts/${account.id}/invites/${token}`, fields: { pesos: 600 } },
        { label: 'Enter a visit and remind', post: `/accounts/${account.id}/reminders/${token}` },
      ],
    })),
  );
}
