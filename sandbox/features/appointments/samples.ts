/*
 * Fills the stores with a family's first appointments and one invitation. Each booking starts from
 * a patient record, which supplies the doctor, the patient and a clinic of that doctor, and then
 * gets its own day and status. Days are counted from the current time, so the samples stay around
 * today whenever they are created. `findClinic` also serves other sample code and throws when a
 * doctor lacks the wanted kind of clinic.
 */
import { dayMs, toISO } from '../../clock.ts';
import { formatPhilippineDay } from '../../philippineDays.ts';
import type { Clinic } from '../../samples/clinic.ts';
import type { Doctor } from '../../samples/doctor.ts';
import type { PatientRecord } from '../records/RecordStore.ts';
import { type Family, requireDoctor } from '../samplePatients/family.ts';
import type { AppointmentServices } from './appointments.ts';
import { findNextOpenDay } from './blockOff.ts';

/** If `isVirtual` is true, returns the doctor's first online clinic. Otherwise, returns the first clinic for visits. */
export const findClinic = ({ clinics, name }: Doctor, { isVirtual }: { isVirtual: boolean }): Clinic => {
  const clinic = clinics.find(({ virtual }) => virtual === isVirtual);
  if (!clinic) throw new Error(`${name} has no ${isVirtual ? 'online clinic' : 'clinic for visits'}.`);
  return clinic;
};

/**
 * Adds sample appointments for a family: one today, one next week, an open and a rejected request, and an invitation.
 */
export function addSampleAppointments(services: AppointmentServices, { account, own, daughters, more }: Family) {
  const { appointmentStore, inviteStore, getCurrentTime } = services;
  // Taking the clinic from the record's own doctor keeps the two consistent, which matters because
  // prices are looked up among the doctor's clinics.
  const createBooking = (record: PatientRecord, consultationType: { isVirtual: boolean }) => {
    const { doctor, patient } = record;
    return { accountid: account.id, record, doctor, patient, clinic: findClinic(doctor, consultationType) };
  };
  const findOpenDay = (clinic: Clinic, daysFromToday: number) =>
    findNextOpenDay(clinic, getCurrentTime(), daysFromToday);

  appointmentStore.add({
    ...createBooking(own, { isVirtual: true }),
    day: formatPhilippineDay(getCurrentTime()),
    time: '21:30',
    ahead: 2,
    status: 'Queued',
    complaint: 'Blood pressure check',
  });
  // Kept in a variable because the open day depends on the clinic chosen here.
  const daughtersVisit = createBooking(daughters, { isVirtual: false });
  appointmentStore.add({
    ...daughtersVisit,
    day: findOpenDay(daughtersVisit.clinic, 7),
    time: '09:30',
    status: 'Queued',
    complaint: 'Vaccination',
  });
  // No status is given below, so the store decides it. The other bookings in this function name
  // theirs.
  const daughtersRequest = createBooking(daughters, { isVirtual: true });
  appointmentStore.add({
    ...daughtersRequest,
    day: findOpenDay(daughtersRequest.clinic, 3),
    complaint: 'Cough for three days',
  });
  // The day is a plain offset into the past, without a search for an open day as for the coming
  // appointments.
  appointmentStore.add({
    ...createBooking(own, { isVirtual: false }),
    day: formatPhilippineDay(getCurrentTime(), -3),
    status: 'Denied',
    reason: 'The clinic is closed on that day.',
    complaint: 'Laboratory results',
  });
  // Each further record gets a visit with its own doctor, on a day that fits that doctor's clinic.
  for (const record of more) {
    const visit = createBooking(record, { isVirtual: false });
    appointmentStore.add({ ...visit, day: findOpenDay(visit.clinic, 7), status: 'Queued' });
  }

  const invitingDoctor = requireDoctor('mtolenti');
  const invitingClinic = findClinic(invitingDoctor, { isVirtual: false });
  // The invitation runs out four days from now, while the search for its day starts at five. It
  // therefore has to be accepted before the proposed visit.
  inviteStore.add({
    accountid: account.id,
    doctor: invitingDoctor,
    clinic: invitingClinic,
    patient: own.patient,
    day: findOpenDay(invitingClinic, 5),
    preferredtime: '10:00',
    expirydate: toISO(getCurrentTime() + 4 * dayMs),
    reasonforvisit: 'Follow-up of your heart check-up',
  });
}
