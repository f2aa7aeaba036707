import type { appointmentSchema } from '@/modules/appointments/schemas';

import { toISO } from '../../clock.ts';
import { dayToISO } from '../../philippineDays.ts';
import { checkResponseType } from '../../responseTypes.ts';
import { queueInsurer } from '../../samples/insurerDoctors.ts';
import type { Sandbox } from '../../sandbox.ts';
import { paymentGatewayFeature } from '../payments/gateway.ts';
import type { Booking, Reminder } from './Booking.ts';

const reminderStatusCodes: Record<Reminder['status'], number> = {
  pending: 0,
  confirmed: 1,
  rejected: 2,
  rescheduled: 3,
};

/** Formats a booking as the back end returns it. */
export function formatAppointment(sandbox: Sandbox, booking: Booking) {
  const { id, record, doctor, clinic, patient, day, time, virtual, letter, bill, reminder, invitetoken } = booking;
  const date = dayToISO(day);
  return checkResponseType<typeof appointmentSchema>()({
    // `pqeid` identifies an appointment in the clinic's queue. Booking requests of new patients have a `requesttoken`.
    ...(record ? { requestid: id, token: record.token, pqeid: `queue-${id}` } : { requesttoken: id }),
    matchtype: record ? 'existing' : 'new',
    status: booking.status,
    reason: booking.reason,
    requestdate: toISO(booking.asked),
    ...(booking.answered && { responsedate: toISO(booking.answered) }),
    date,
    appointmentdate: date,
    ...(time && { starttime: dayToISO(day, time) }),
    clinicid: clinic.clinicid,
    clinicname: clinic.name,
    virtual,
    virtualconsult: virtual,
    chiefcomplaint: booking.complaint,
    numpatients: booking.ahead,
    paymentmode: letter ? 'HMO' : 'direct',
    ...(letter && {
      hmo: letter.hmo,
      memberid: letter.memberid,
      loacode: letter.loacode,
      // The sandbox returns this sample photo in place of the uploaded letter.
      loafileurl: letter.loafileid && `${sandbox.getOrigin('files')}/samples/photo.jpg`,
      loaverificationstatus: letter.verification,
      loarequeststatus: letter.request,
    }),
    ...(letter?.hmo === queueInsurer.code && {
      requestid: id,
      // The app recognises the newest appointment in the insurer's queue by the highest number in this field.
      VXRequestID: booking.asked,
      loa: { hmo: queueInsurer.name, hmoid: queueInsurer.id },
    }),
    ...(bill && {
      subtotal: bill.fee,
      service_charge: bill.servicecharge,
      billid: bill.id,
      billurl: sandbox.getFeature(paymentGatewayFeature).getPaymentURL(bill.id),
      billingsettlementdate: bill.settledAt,
    }),
    ...(invitetoken && { bookinginvite: invitetoken }),
    ...(reminder && { reminderid: reminder.id, confirmationstatus: reminderStatusCodes[reminder.status] }),
    ...(booking.confirmationstatus !== undefined && { confirmationstatus: booking.confirmationstatus }),
    surveyinfo: booking.surveyinfo,
    ...(booking.documents && { requirements: { rrid: `rr-${id}`, documents: booking.documents } }),
    usertag: doctor.usertag,
    displayname: `Dr. ${doctor.name}`,
    doctorname: doctor.name,
    doctorfirstname: doctor.firstname,
    doctormiddlename: doctor.middlename,
    doctorlastname: doctor.lastname,
    profile_url: doctor.profile_url,
    mainspecialty: doctor.mainspecialty,
    firstname: patient.firstname,
    middlename: patient.middlename,
    lastname: patient.lastname,
  });
}
