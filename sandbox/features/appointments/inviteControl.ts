import { dayMs, toISO } from '../../clock.ts';
import { httpError } from '../../errorResponses.ts';
import { parseBody } from '../../requestBody.ts';
import type { Doctor } from '../../samples/doctor.ts';
import type { AppointmentServices } from './appointments.ts';
import type { Booking } from './Booking.ts';
import { findNextOpenDay } from './blockOff.ts';
import { inviteFeeTypes } from './invites.ts';

type Notification = { accountid: string; doctor: Doctor; text: string; data: Record<string, string> };

/** Sends a push message from a doctor to all devices of an account. */
export function notifyPatient(
  { accountStore, pushService }: AppointmentServices,
  { accountid, doctor, text, data }: Notification,
) {
  const { devices = [] } = accountStore.find(accountid) ?? {};
  pushService.send({ notification: { title: `Dr. ${doctor.name}`, body: text }, data }, [...devices]);
}

/** Asks the patient to confirm an appointment. Returns the reminder's id. */
export function sendReminder(services: AppointmentServices, booking: Booking, message = ''): string {
  const { accountid, doctor } = booking;
  const reminderID = `reminder${booking.id}`;
  booking.reminder = { id: reminderID, accesstoken: `confirm${booking.id}`, status: 'pending', message };
  notifyPatient(services, {
    accountid,
    doctor,
    text: 'Please confirm your appointment.',
    data: { type: 'appointmentconfirmationreminder', reminderid: reminderID },
  });
  return reminderID;
}

/** Lets tests act as a clinic that invites a patient, or creates an appointment that the patient hasn't asked for. */
export function addInviteControl(services: AppointmentServices) {
  const { accountStore, appointmentStore, inviteStore, getCurrentTime, recordStore, sandbox } = services;
  const { control } = sandbox;

  /** The account doesn't have to contain the patient record yet. */
  const createVisit = (accountid = '', recordToken = '') => {
    const record = recordStore.find(recordToken);
    const clinic = record?.doctor.clinics.find(({ virtual }) => !virtual);
    if (!accountStore.find(accountid)) throw httpError(404, 'There is no such account.');
    if (!record || !clinic) throw httpError(404, 'There is no such patient record at a doctor with a clinic.');
    const { doctor, patient } = record;
    return { accountid, record, doctor, patient, clinic, day: findNextOpenDay(clinic, getCurrentTime(), 5) };
  };

  control.post(
    '/accounts/:account/invites/:token',
    'The clinic of a patient record invites the patient to book a visit, at its usual price or for an amount in `pesos`.',
    async (context) => {
      const visit = createVisit(context.req.param('account'), context.req.param('token'));
      const { pesos = 0 } = await parseBody(context);
      const isValidPrice = typeof pesos === 'number' && pesos >= 0;
      if (!isValidPrice) throw httpError(400, 'The pesos must be a number.');
      const { invitetoken } = inviteStore.add({
        ...visit,
        preferredtime: '10:00',
        expirydate: toISO(getCurrentTime() + 4 * dayMs),
        reasonforvisit: 'Follow-up',
        ...(pesos && { invitefeetype: inviteFeeTypes.fixedFee, fee: pesos }),
      });
      notifyPatient(services, {
        accountid: visit.accountid,
        doctor: visit.doctor,
        text: 'You are invited to book.',
        data: { type: 'invite', invitetoken },
      });
      return context.json({ invitetoken });
    },
  );

  control.post(
    '/accounts/:account/reminders/:token',
    'The clinic of a patient record creates an appointment without a request, and asks the patient to confirm it.',
    (context) => {
      const visit = createVisit(context.req.param('account'), context.req.param('token'));
      const booking = appointmentStore.add({ ...visit, time: '10:00', status: 'Queued', complaint: 'Follow-up' });
      // If the patient has said before that this record isn't theirs, make the app ask again.
      visit.record.declinedBy.delete(visit.accountid);
      return context.json({ id: sendReminder(services, booking) });
    },
  );

  control.addSection('Invitations and reminders', ({ account, own, daughters, waiting }) =>
    [own, daughters, waiting].map(({ token, doctor, patient, claimedBy }) => {
      const note = claimedBy.has(account.id) ? '' : ' (not claimed)';
      return {
        text: `Dr. ${doctor.name} for ${patient.firstname}${note}`,
        buttons: [
          { label: 'Invite', postPath: `/accounts/${account.id}/invites/${token}`, editableFields: { pesos: 600 } },
          {
            label: 'Create an appointment and send a reminder',
            postPath: `/accounts/${account.id}/reminders/${token}`,
          },
        ],
      };
    }),
  );
}
