import { findDoctor } from '../../samples/doctors.ts';
import type { Sandbox } from '../../sandbox.ts';
import { accounts } from '../accounts/accounts.ts';
import { push } from '../push/push.ts';
import { createRecordBook } from '../records/RecordBook.ts';
import { records } from '../records/records.ts';
import { samplePatients } from '../samplePatients/samplePatients.ts';
import { AppointmentBook } from './AppointmentBook.ts';
import { blockOffs } from './blockOff.ts';
import { clinicControl } from './clinic.ts';
import { invitationControl } from './invitations.ts';
import { InviteBook, inviteRoutes } from './invites.ts';
import { letterRoutes } from './letters.ts';
import { listRoutes } from './lists.ts';
import { reminderRoutes } from './reminders.ts';
import { bookingRoutes } from './requests.ts';
import { addSamples } from './samples.ts';

function openPractice(sandbox: Sandbox) {
  const { book, sessions } = sandbox.use(accounts);
  const now = () => sandbox.clock.now();
  return {
    sandbox,
    now,
    book: new AppointmentBook(now),
    invites: new InviteBook(),
    accounts: book,
    sessions,
    records: sandbox.use(records),
    recordBook: sandbox.use(createRecordBook),
    push: sandbox.use(push),
  };
}

export type AppointmentsDesk = ReturnType<typeof openPractice>;

/** Booking requests, appointments, invitations and reminders. */
export function appointments(sandbox: Sandbox) {
  const practice = openPractice(sandbox);
  const { invites, now, sessions } = practice;
  const api = sandbox.host('api').basePath('/api');
  for (const part of [listRoutes, bookingRoutes, letterRoutes, reminderRoutes]) part(api, practice);
  inviteRoutes(api, invites, sessions, now);
  clinicControl(practice);
  invitationControl(practice);

  sandbox.host('directory').get('/api/appointments/blockoff/v2', (call) => {
    const doctor = findDoctor(call.req.query('usertag') ?? '');
    return call.json({ statusCode: 0, payload: sandbox.use(blockOffs).of(doctor) });
  });
  sandbox.use(samplePatients).fill((family) => addSamples(practice, family));
  return practice;
}
