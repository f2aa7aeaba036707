/*
 * Creates one appointment for each stage a booking can be shown in, with the matching bills,
 * survey, reminder, letters and documents. The shared sample family gets them at startup; any
 * other sample family gets them through a control endpoint, which finds it by account id.
 * `addSampleInEachStatus` does the work for both and returns the bookings under descriptive names,
 * which become the keys of the endpoint's reply. The appointment and patient features are fetched
 * first, as their stores and families are needed here.
 */
import { httpError } from '../../errorResponses.ts';
import { formatPhilippineDay, getPreviousHour } from '../../philippineDays.ts';
import { parseTexts } from '../../requestBody.ts';
import type { Sandbox } from '../../sandbox.ts';
import type { PatientRecord, Person } from '../records/RecordStore.ts';
import { type Family, requireDoctor } from '../samplePatients/family.ts';
import { samplePatientFeature } from '../samplePatients/samplePatients.ts';
import { type AppointmentServices, appointmentFeature } from './appointments.ts';
import type { Booking, InsurerLetter } from './Booking.ts';
import { findNextOpenDay } from './blockOff.ts';
import { createFeeBill, createPaidFeeBill, sampleFees } from './bookingFee.ts';
import { sendSurvey } from './clinicControl.ts';
import { formatAppointment } from './formatAppointment.ts';
import { findClinic } from './samples.ts';

/**
 * Adds sample appointments in every status to the sample patient's account. For other accounts, adds an endpoint with
 * which tests create these appointments.
 */
export function statusSampleFeature(sandbox: Sandbox) {
  const appointmentServices = sandbox.getFeature(appointmentFeature);
  const { family: sampleFamily, forEachFamily } = sandbox.getFeature(samplePatientFeature);
  // Filled by the callback below and read by the endpoint, so accounts created after startup can
  // be found too.
  const familiesByAccount = new Map<string, Family>();
  // `forEachFamily` also calls this function for each account that is created later.
  forEachFamily((family) => familiesByAccount.set(family.account.id, family));

  addSampleInEachStatus(appointmentServices, sampleFamily);
  const { daughters: daughterRecord } = sampleFamily;
  // The daughter already has an online consultation from `addSampleAppointments`. Her doctor charges for it.
  const daughterBookings = appointmentServices.appointmentStore.findByRecord(daughterRecord);
  // The status samples belong to new relatives with their own records, so none of them is in this
  // list and no bill is created twice.
  const onlineBookings = daughterBookings.filter(({ clinic }) => clinic.virtual);
  for (const booking of onlineBookings) createPaidFeeBill(appointmentServices, booking);

  sandbox.control.post(
    '/sample-consultations',
    'Adds sample appointments in every status to the account with this `accountid`.',
    async (context) => {
      const { accountid } = await parseTexts(context, 'accountid');
      // An account id without a sample family ends in a 404 before anything is added.
      const family = familiesByAccount.get(accountid);
      if (!family) throw httpError(404, 'There is no such sample account.');
      // Each call adds new relatives and a further set of bookings; it doesn't look for those of
      // an earlier call.
      const bookingsByStatus = addSampleInEachStatus(appointmentServices, family);
      // Keeps the names and replaces each booking by its reply form, so a test can read for
      // example `serving` or `unpaid` directly.
      const appointmentsByStatus = Object.entries(bookingsByStatus).map(([statusName, booking]) => [
        statusName,
        formatAppointment(sandbox, booking),
      ]);
      return context.json(Object.fromEntries(appointmentsByStatus));
    },
  );
}

const missingLetter: InsurerLetter = { hmo: 'MAAGAP', memberid: 'na', loacode: 'na', loafileid: '', companyname: '' };
/**
 * Overrides the 'na' values with a member id and a code and keeps the insurer. The refused sample
 * below reuses this letter with a different `request`.
 */
const requestedLetter: InsurerLetter = { ...missingLetter, memberid: '1168-0042', loacode: 'LOA58213', request: 1 };

/**
 * One document is submitted and one isn't, so a single booking shows both states.
 */
const documents = [
  { name: 'Health card', doctype: 'hmocard', required: true, submitted: true },
  { name: 'Government ID', doctype: 'govid', required: true, submitted: false },
];

/**
 * Adds an appointment in each status. The patients are new relatives, because patients with an open request can't send
 * another one to the same doctor, and the account's owner and her daughter must still be able to book.
 */
function addSampleInEachStatus(services: AppointmentServices, { account, own }: Family) {
  const { appointmentStore, getCurrentTime, recordStore } = services;
  const accountid = account.id;
  // Everything not listed, such as the mobile number, is copied from the account's owner. The
  // owner's own details stay unchanged because the spread makes a new object.
  const createRelative = (firstname: string, birthdate: string, gender: number): Person => ({
    ...own.patient,
    firstname,
    birthdate,
    gender,
  });
  // Each record gets a set of its own, so claiming one of them by another account doesn't affect
  // the rest.
  const addRecord = (patient: Person, usertag: string) =>
    recordStore.add({ doctor: requireDoctor(usertag), patient, claimedBy: new Set([accountid]) });
  const mother = addRecord(createRelative('Corazon', '1961-08-02', 1), 'rvillare');
  const nephew = addRecord(createRelative('Miguel', '2018-10-21', 0), 'cmanalo');
  const niece = addRecord(createRelative('Bianca', '2012-04-30', 1), 'cmanalo');

  // `isVirtual` isn't part of a sample: `addVisit` and `addOnlineConsultation` supply it, and it
  // only selects the clinic.
  type SampleBooking = Partial<Booking> & { daysFromToday: number };
  const addBooking = (
    record: PatientRecord,
    { isVirtual, daysFromToday, ...otherFields }: SampleBooking & { isVirtual: boolean },
  ) => {
    const { doctor, patient } = record;
    const clinic = findClinic(doctor, { isVirtual });
    // Zero means today itself, even if the clinic is closed, because the samples that are being
    // served or are completed must be on the current day. Other values start a search for an open
    // day: 4 asks for one from four days ahead.
    const day = daysFromToday
      ? findNextOpenDay(clinic, getCurrentTime(), daysFromToday)
      : formatPhilippineDay(getCurrentTime());
    // The remaining fields come last so that a sample can replace the defaults. `newPatient`
    // relies on this: it passes `record: undefined` and another patient, and only uses the
    // mother's record to choose the doctor and clinic.
    return appointmentStore.add({ accountid, record, doctor, patient, clinic, day, ...otherFields });
  };
  const addVisit = (record: PatientRecord, sampleBooking: SampleBooking) =>
    addBooking(record, { isVirtual: false, ...sampleBooking });
  const addOnlineConsultation = (record: PatientRecord, sampleBooking: SampleBooking) =>
    addBooking(record, { isVirtual: true, ...sampleBooking });
  // Returns the booking it was given, so the call can wrap the creation within the result object
  // below.
  const withUnpaidFee = (booking: Booking) => {
    createFeeBill(services, booking, sampleFees);
    return booking;
  };
  const withPaidFee = (booking: Booking) => {
    createPaidFeeBill(services, booking);
    return booking;
  };

  const completed = addVisit(mother, { daysFromToday: 0, status: 'Complete', time: getPreviousHour(getCurrentTime()) });
  // Needs the finished booking, so it follows the creation. The booking's time is taken from the
  // previous hour so that the visit lies behind the current time.
  sendSurvey(services, completed);
  const reminded = addOnlineConsultation(mother, { daysFromToday: 2, status: 'Queued', time: '19:00' });
  // Set after the booking is added because both values are built from its id: booking 12 gets
  // 'reminder12' and 'confirm12'. The second is what a caller sends with the 'ApptConfirmation'
  // scheme to move the appointment.
  reminded.reminder = {
    id: `reminder${reminded.id}`,
    accesstoken: `confirm${reminded.id}`,
    status: 'pending',
    message: 'We look forward to seeing you. Please tell us whether you can come.',
  };

  // The keys are part of the control endpoint's reply, so renaming one changes what tests receive.
  // `completed` and `reminded` are made beforehand because they need further steps after being
  // added.
  return {
    serving: addVisit(nephew, { daysFromToday: 0, status: 'Serving', time: '10:00' }),
    skipped: addVisit(niece, { daysFromToday: 0, status: 'Skip', time: '09:00' }),
    completed,
    reminded,
    unpaid: withUnpaidFee(addOnlineConsultation(nephew, { daysFromToday: 4, status: 'payment' })),
    paid: withPaidFee(addOnlineConsultation(niece, { daysFromToday: 5 })),
    // The clinic rejects this request after the payment, so the patient gets the fee back.
    refunded: Object.assign(withPaidFee(addOnlineConsultation(niece, { daysFromToday: 1 })), {
      status: 'Denied' as const,
      reason: 'The doctor is at a conference.',
      answered: getCurrentTime(),
    }),
    cancelled: withUnpaidFee(
      addOnlineConsultation(nephew, { daysFromToday: 1, status: 'cancelled', reason: 'He is well again.' }),
    ),
    bringLetter: addVisit(mother, {
      daysFromToday: 8,
      status: 'Queued',
      time: '14:00',
      letter: missingLetter,
      documents,
    }),
    letterMissing: addOnlineConsultation(mother, { daysFromToday: 6, letter: missingLetter }),
    letterAsked: addVisit(niece, { daysFromToday: 3, status: 'loapending', letter: requestedLetter }),
    letterRefused: addVisit(nephew, {
      daysFromToday: 2,
      status: 'loareject',
      letter: { ...requestedLetter, request: 3 },
    }),
    newPatient: addVisit(mother, {
      daysFromToday: 9,
      record: undefined,
      patient: createRelative('Andres', '1959-01-15', 0),
    }),
  };
}
