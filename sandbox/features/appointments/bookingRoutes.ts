import type { Context, Hono } from 'hono';

import { formatPhilippineDay } from '../../philippineDays.ts';
import type { Doctor } from '../../samples/doctor.ts';
import { findDoctor } from '../../samples/doctors.ts';
import type { PatientRecord, Person } from '../records/RecordStore.ts';
import type { AppointmentServices } from './appointments.ts';
import type { Booking } from './Booking.ts';
import { isOpenOn, unavailabilityFeature } from './blockOff.ts';
import { createFeeBill } from './bookingFee.ts';
import { type BookingRequest, parseBookingRequest, parsePatient } from './bookingRequest.ts';
import { getFees } from './fees.ts';
import { inviteStatuses } from './invites.ts';
import { checkLetter } from './letterRoutes.ts';

const results = {
  requestedForKnownPatient: 1,
  requestedForNewPatient: 4,
  paymentRequired: 5,
  letterRequested: 6,
  alreadyBooked: -1,
  recordMerged: -2,
  notBookable: -9,
  wrongAge: -10,
};
const feeResults = { feeInApp: 1, noFeeInApp: 0, notBookable: -9 };
const doctorCheckResults = { knownPatient: 1, newPatient: 3, blocked: -1 };

/** The patient who needs a consultation, and the account that books it. */
type Booker = {
  accountid: string;
  patient: Person;
  doctor?: Doctor;
  record?: PatientRecord;
  /** The old appointment, if the patient moves an appointment to another date. */
  movedAppointment?: Booking;
};

/**
 * Adds the routes for booking a consultation, and for checking its fee first. Known patients have a record at the
 * doctor, and new patients don't.
 */
export function addBookingRoutes(api: Hono, services: AppointmentServices) {
  const { accountStore, appointmentStore, inviteStore, getCurrentTime, recordStore, requireRecord, sessions } =
    services;

  const getKnownPatient = (context: Context): Booker => {
    const [scheme, accesstoken = ''] = (context.req.header('authorization') ?? '').split(' ');
    // A reminder asks the patient to confirm an appointment. If the patient moves it instead, the app sends the access
    // token of the reminder, not that of the patient record.
    const movedAppointment = scheme === 'ApptConfirmation' ? appointmentStore.findMovable(accesstoken) : undefined;
    const record = movedAppointment?.record ?? requireRecord(context);
    // The booking belongs to the account that has added the patient record first.
    const [accountid = ''] = record.claimedBy;
    return { accountid, record, patient: record.patient, doctor: record.doctor, movedAppointment };
  };
  const getNewPatient = async (context: Context, { usertag }: BookingRequest): Promise<Booker> => ({
    accountid: sessions.requireAccount(context).id,
    patient: await parsePatient(context),
    doctor: findDoctor(usertag),
  });

  const getTerms = ({ doctor, record }: Booker, bookingRequest: BookingRequest) => {
    const { clinicid, bookinginvite } = bookingRequest;
    const clinic = doctor?.clinics.find((doctorsClinic) => doctorsClinic.clinicid === clinicid);
    const invite = inviteStore.findUsable(bookinginvite, doctor, getCurrentTime());
    if (!clinic || (bookinginvite && !invite)) return undefined;
    const fees = getFees({ clinic, bookingRequest, hasRecord: Boolean(record), invite });
    return { clinic, invite, fees };
  };

  const checkFees = (booker: Booker, bookingRequest: BookingRequest) => {
    const terms = getTerms(booker, bookingRequest);
    if (!terms) return { result: feeResults.notBookable };
    return terms.fees ? { result: feeResults.feeInApp, ...terms.fees } : { result: feeResults.noFeeInApp };
  };

  /**
   * Checks whether the account is allowed to book this doctor. To book for a new patient, the account must have
   * confirmed the mobile number of the patient.
   */
  const canBook = ({ accountid, patient, record }: Booker, doctor: Doctor) => {
    const account = accountStore.find(accountid);
    const hasConfirmedNumber =
      account?.mobilenumber === patient.mobilenumber || account?.provedNumbers.has(patient.mobilenumber);
    const isBlocked = account?.blockbooking.includes(doctor.usertag);
    return !isBlocked && Boolean(record || hasConfirmedNumber);
  };

  const createBooking = (booker: Booker, bookingRequest: BookingRequest) => {
    const { accountid, doctor, patient, record, movedAppointment } = booker;
    const terms = getTerms(booker, bookingRequest);
    if (!doctor || !terms || !canBook(booker, doctor)) return { result: results.notBookable };

    const { clinic, invite, fees } = terms;
    const newBooking = { accountid, doctor, clinic, patient, record, day: bookingRequest.day };
    const errorResult = findBookingError(services, newBooking, bookingRequest);
    // A patient who moves an appointment is allowed to have another open request at the doctor.
    const isAllowedMove = movedAppointment && errorResult === results.alreadyBooked;
    if (errorResult && !isAllowedMove) return { result: errorResult };
    const { insurerLetter } = bookingRequest;
    const letterCheck = insurerLetter && checkLetter(insurerLetter, clinic);
    if (letterCheck?.errorCode) return { result: letterCheck.errorCode };

    const statusWithoutFee = letterCheck?.isPending ? 'loapending' : 'Pending';
    const booking = appointmentStore.add({
      ...newBooking,
      time: bookingRequest.preferredtime,
      virtual: bookingRequest.virtual,
      complaint: bookingRequest.chiefcomplaint,
      invitetoken: bookingRequest.bookinginvite,
      letter: letterCheck?.letter,
      status: fees ? 'payment' : statusWithoutFee,
    });
    if (letterCheck) saveLastHealthCard(accountid, doctor, letterCheck.letter.hmo);
    if (invite) invite.status = inviteStatuses.booked;
    if (movedAppointment?.reminder) {
      Object.assign(movedAppointment.reminder, { status: 'rescheduled', rescheduledTo: booking.id });
    }

    const requestid = booking.id;
    if (fees) {
      return { result: results.paymentRequired, requestid, redirect_url: createFeeBill(services, booking, fees) };
    }
    if (letterCheck?.isPending) {
      return { result: results.letterRequested, requestid, loacode: letterCheck.letter.loacode };
    }
    return { result: record ? results.requestedForKnownPatient : results.requestedForNewPatient, requestid };
  };

  const saveLastHealthCard = (accountid: string, { usertag }: Doctor, hmo: string) => {
    const account = accountStore.find(accountid);
    if (!account) return;
    // The app reads the last entry as the most recent booking. Delete the old entry first, so that the new entry is the
    // last.
    delete account.lastbookingdetails[usertag];
    account.lastbookingdetails[usertag] = { hmo };
  };

  api.post('/appointments/checkfees', async (context) => {
    const booker = getKnownPatient(context);
    return context.json(checkFees(booker, await parseBookingRequest(context)));
  });
  api.post('/appointments/book', async (context) => {
    const booker = getKnownPatient(context);
    return context.json(createBooking(booker, await parseBookingRequest(context)));
  });
  api.post('/patient/checkfees', async (context) => {
    const bookingRequest = await parseBookingRequest(context);
    return context.json(checkFees(await getNewPatient(context, bookingRequest), bookingRequest));
  });
  api.post('/patient/register', async (context) => {
    const bookingRequest = await parseBookingRequest(context);
    return context.json(createBooking(await getNewPatient(context, bookingRequest), bookingRequest));
  });

  api.post('/patient/checkbooking', async (context) => {
    const account = sessions.requireAccount(context);
    const { usertag } = await parseBookingRequest(context);
    if (account.blockbooking.includes(usertag)) return context.json({ result: doctorCheckResults.blocked });
    const hasRecord = recordStore.findClaimedBy(account).some(({ doctor }) => doctor.usertag === usertag);
    return context.json({ result: hasRecord ? doctorCheckResults.knownPatient : doctorCheckResults.newPatient });
  });
}

type NewBooking = Pick<Booking, 'accountid' | 'doctor' | 'clinic' | 'patient' | 'record' | 'day'>;

/** Returns the `result` of the error response, or undefined if the booking is possible. */
function findBookingError(
  { appointmentStore, getCurrentTime, sandbox }: AppointmentServices,
  newBooking: NewBooking,
  { virtual }: BookingRequest,
): number | undefined {
  const { doctor, clinic, patient, record, day } = newBooking;
  if (record?.merged) return results.recordMerged;

  const offersConsultationType = virtual ? clinic.virtual : clinic.onsite;
  const acceptsBookings = doctor.bookable && !record?.blockbooking && clinic.visible && offersConsultationType;
  if (!acceptsBookings) return results.notBookable;

  const today = formatPhilippineDay(getCurrentTime());
  const isDayAvailable =
    day >= today &&
    isOpenOn(clinic, day, getCurrentTime()) &&
    !sandbox.getFeature(unavailabilityFeature).isBlocked(clinic, day);
  if (!isDayAvailable) return results.notBookable;

  const { min = 0, max = Number.POSITIVE_INFINITY } = doctor.BookingMinMaxAge;
  const age = getAge(patient.birthdate, today);
  if (age < min || age > max) return results.wrongAge;
  return appointmentStore.isAlreadyBooked(newBooking) ? results.alreadyBooked : undefined;
}

function getAge(birthdate: string, today: string): number {
  const yearDifference = Number(today.slice(0, 4)) - Number(birthdate.slice(0, 4));
  const hasHadBirthdayThisYear = today.slice(5) >= birthdate.slice(5);
  return hasHadBirthdayThisYear ? yearDifference : yearDifference - 1;
}
