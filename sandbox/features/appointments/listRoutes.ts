import type { Hono } from 'hono';

import { formatPhilippineDay } from '../../philippineDays.ts';
import { parseTexts } from '../../requestBody.ts';
import { chatStoreFeature } from '../messages/chatStore.ts';
import type { AppointmentServices } from './appointments.ts';
import { type Booking, isAccepted, isOpenRequest, isRejected } from './Booking.ts';
import { findOwnBooking } from './findOwnBooking.ts';
import { formatAppointment } from './formatAppointment.ts';

const notFoundResponse = { result: -9 };

/** Adds the routes for reading appointments and booking requests, and for cancelling a booking request. */
export function addListRoutes(api: Hono, services: AppointmentServices) {
  const { appointmentStore, getCurrentTime, requireRecord, sandbox, sessions } = services;
  const format = (booking: Booking) => formatAppointment(sandbox, booking);

  // The next three endpoints return the appointments and booking requests of one patient record.
  api.get('/appointments', (context) => {
    const appointments = appointmentStore.findByRecord(requireRecord(context)).filter(isAccepted);
    const today = formatPhilippineDay(getCurrentTime());
    const todaysAppointments = appointments.filter(({ day }) => day === today);
    const currentAppointment =
      todaysAppointments.find(({ isNow }) => isNow) ??
      todaysAppointments.find(({ status }) => status !== 'Cancel') ??
      todaysAppointments[0];
    const futureAppointments = appointments.filter(({ day }) => day > today);
    return context.json({
      now: currentAppointment && format(currentAppointment),
      future: futureAppointments.map(format),
    });
  });
  api.get('/appointments/requests', (context) => {
    const bookings = appointmentStore.findByRecord(requireRecord(context));
    return context.json(bookings.filter(isOpenRequest).map(format));
  });
  api.get('/appointments/denied', (context) => {
    const bookings = appointmentStore.findByRecord(requireRecord(context));
    return context.json(bookings.filter(isRejected).map(format));
  });

  // New patients have no record yet. Their booking requests belong to the account.
  api.get('/appointments/newrequests', (context) => {
    const requests = appointmentStore.findNewPatientRequests(sessions.requireAccount(context));
    const formattedRequests = requests.map((request) => {
      const [lastMessage] = sandbox.getFeature(chatStoreFeature).getMessages('request', request.id);
      return { ...format(request), lastMessage };
    });
    return context.json(formattedRequests);
  });

  // The first path is for patients with a record at the doctor, and the second path for new patients.
  for (const path of ['/appointments/apprequest', '/appointments/verificationrequest'])
    api.get(`${path}/:id`, (context) => {
      const booking = findOwnBooking(context, services, context.req.param('id'));
      return context.json(booking ? format(booking) : notFoundResponse);
    });

  // To cancel a booking request, the app uses different paths and id fields for patients with a record and for new
  // patients.
  for (const { path, idField, hasRecord } of [
    { path: '/appointments/cancel', idField: 'requestid', hasRecord: true },
    { path: '/patient/cancel', idField: 'requesttoken', hasRecord: false },
  ] as const)
    api.post(path, async (context) => {
      const { [idField]: id, reason } = await parseTexts(context, idField, 'reason');
      const booking = findOwnBooking(context, services, id);
      const isCancellable = booking && isOpenRequest(booking) && Boolean(booking.record) === hasRecord;
      if (!isCancellable) return context.json(notFoundResponse);
      Object.assign(booking, { status: 'cancelled', reason });
      return context.json({ result: 1 });
    });
}
