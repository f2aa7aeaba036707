/*
 * Sets up everything about appointments for one sandbox. It first collects the services, then
 * passes the same object to the patient's routes, the clinic's controls and the sample data. A
 * booking that one of them adds to the store is therefore visible to the others.
 */
import { findDoctor } from '../../samples/doctors.ts';
import type { Sandbox } from '../../sandbox.ts';
import { accountFeature } from '../accounts/accounts.ts';
import { pushFeature } from '../push/push.ts';
import { recordStoreFeature } from '../records/RecordStore.ts';
import { recordFeature } from '../records/records.ts';
import { samplePatientFeature } from '../samplePatients/samplePatients.ts';
import { AppointmentStore } from './AppointmentStore.ts';
import { unavailabilityFeature } from './blockOff.ts';
import { addBookingRoutes } from './bookingRoutes.ts';
import { addClinicControl } from './clinicControl.ts';
import { addInviteControl } from './inviteControl.ts';
import { addInviteRoutes, InviteStore } from './invites.ts';
import { addLetterRoutes } from './letterRoutes.ts';
import { addListRoutes } from './listRoutes.ts';
import { addReminderRoutes } from './reminderRoutes.ts';
import { addSampleAppointments } from './samples.ts';

function createServices(sandbox: Sandbox) {
  const { accountStore, sessions } = sandbox.getFeature(accountFeature);
  const { requireRecord } = sandbox.getFeature(recordFeature);
  // Passed as a function so that the store reads the sandbox's clock for each new booking, not
  // once during setup.
  const getCurrentTime = () => sandbox.clock.now();
  return {
    sandbox,
    getCurrentTime,
    appointmentStore: new AppointmentStore(getCurrentTime),
    inviteStore: new InviteStore(),
    accountStore,
    sessions,
    requireRecord,
    recordStore: sandbox.getFeature(recordStoreFeature),
    pushService: sandbox.getFeature(pushFeature),
  };
}

/**
 * Derived from the returned object, so a service added there also becomes part of this type.
 */
export type AppointmentServices = ReturnType<typeof createServices>;

/** Adds the endpoints for booking requests, appointments, insurers' letters, invitations to book, and reminders. */
export function appointmentFeature(sandbox: Sandbox) {
  const services = createServices(sandbox);
  const api = sandbox.host('api').basePath('/api');
  addListRoutes(api, services);
  addBookingRoutes(api, services);
  addLetterRoutes(api, services);
  addReminderRoutes(api, services);
  addInviteRoutes(api, services);
  // With these endpoints, tests and developers act as the clinic.
  addClinicControl(services);
  addInviteControl(services);

  // Belongs to the directory host and doesn't ask for a session, so it is registered here and not
  // on `api`.
  sandbox.host('directory').get('/api/appointments/blockoff/v2', (context) => {
    const doctor = findDoctor(context.req.query('usertag') ?? '');
    // Looked up when a request arrives, not while this feature is being set up.
    const { formatUnavailableDays } = sandbox.getFeature(unavailabilityFeature);
    return context.json({ statusCode: 0, payload: formatUnavailableDays(doctor) });
  });
  // The samples need the finished services, because they go into the same stores that the routes
  // read.
  sandbox.getFeature(samplePatientFeature).forEachFamily((family) => addSampleAppointments(services, family));
  return services;
}
