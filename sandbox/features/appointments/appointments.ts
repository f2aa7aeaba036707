import { findDoctor } from '../../samples/doctors.ts';
import type { Sandbox } from '../../sandbox.ts';
import { accounts } from '../accounts/accounts.ts';
import { push } from '../push/push.ts';
import { createRecordStore } from '../records/RecordStore.ts';
import { records } from '../records/records.ts';
import { samplePatients } from '../samplePatients/samplePatients.ts';
import { AppointmentStore } from './AppointmentStore.ts';
import { blockOffs } from './blockOff.ts';
import { addBookingRoutes } from './bookingRoutes.ts';
import { addClinicControl } from './clinicControl.ts';
import { addInvitationControl } from './invitationControl.ts';
import { addInviteRoutes, InviteStore } from './invites.ts';
import { addLetterRoutes } from './letterRoutes.ts';
import { addListRoutes } from './listRoutes.ts';
import { addReminderRoutes } from './reminderRoutes.ts';
import { addSampleAppointments } from './samples.ts';

function createServices(sandbox: Sandbox) {
  const { accountStore, sessions } = sandbox.use(accounts);
  const getCurrentTime = () => sandbox.clock.now();
  return {
    sandbox,
    getCurrentTime,
    appointmentStore: new AppointmentStore(getCurrentTime),
    invites: new InviteStore(),
    accountStore,
    sessions,
    requireRecord: sandbox.use(records).requireRecord,
    recordStore: sandbox.use(createRecordStore),
    push: sandbox.use(push),
  };
}

/** The data and functions that the appointment routes share. */
export type AppointmentServices = ReturnType<typeof createServices>;

/** Adds booking requests, appointments, insurers' letters, invitations to book, and reminders. */
export function appointments(sandbox: Sandbox) {
  const services = createServices(sandbox);
  const api = sandbox.host('api').basePath('/api');
  addListRoutes(api, services);
  addBookingRoutes(api, services);
  addLetterRoutes(api, services);
  addReminderRoutes(api, services);
  addInviteRoutes(api, services);
  addClinicControl(services);
  addInvitationControl(services);

  sandbox.host('directory').get('/api/appointments/blockoff/v2', (context) => {
    const doctor = findDoctor(context.req.query('usertag') ?? '');
    return context.json({ statusCode: 0, payload: sandbox.use(blockOffs).formatBlockOffs(doctor) });
  });
  sandbox.use(samplePatients).forEachFamily((family) => addSampleAppointments(services, family));
  return services;
}
