/*
 * Prices and places bookings for patients with a record and for new ones. Each route first turns
 * the call into an `Asker` and a `Wish`, then hands both to `quote` or `request`, which share
 * `priceOf` so that the quoted and the charged fee come from the same rule. `request` runs all its
 * refusals before it adds the booking, and only then updates the account, the invitation and the
 * reminder. Results are number codes, with negative ones for refusals.
 */
import type { Context, Hono } from 'hono';

import { formatPhilippineDay } from '../../philippineDays.ts';
import type { Doctor } from '../../samples/doctor.ts';
import { findDoctor } from '../../samples/doctors.ts';
import type { PatientRecord, Person } from '../records/RecordBook.ts';
import type { AppointmentsDesk } from './appointments.ts';
import type { Booking } from './Booking.ts';
import { blockOffs, isOpenOn } from './blockOff.ts';
import { chargeBookingFee } from './bookingFee.ts';
import { feesOf } from './fees.ts';
import { inviteStatus } from './invites.ts';
import { letterAnswer } from './letters.ts';
import { personOf, type Wish, wishOf } from './wish.ts';

/**
 * `record` is present only for a known patient and `reminded` only for a caller who came through a
 * reminder. `doctor` can be missing when a new patient names an unknown one.
 */
type Asker = { accountid: string; patient: Person; doctor?: Doctor; record?: PatientRecord; reminded?: Booking };

/** Booking a consultation, and asking for its price first: for a patient whom the doctor knows, or for a new one. */
export function bookingRoutes(api: Hono, practice: AppointmentsDesk) {
  const { book, invites, records, sessions } = practice;

  const knownPatient = (call: Context): Asker => {
    // A header such as 'ApptConfirmation confirm12' splits into the scheme and the reminder's
    // access token. Other schemes are left to `records.require`, as is a reminder whose booking
    // has no record.
    const [scheme, credential = ''] = (call.req.header('authorization') ?? '').split(' ');
    const reminded = scheme === 'ApptConfirmation' ? book.withReminderAccess(credential) : undefined;
    const record = reminded?.record ?? records.require(call);
    // Takes the first holder of the record. A record may have no holder; then the default is used,
    // and `request` relies on the record instead of on an account.
    const [accountid = ''] = record.holders;
    return { accountid, record, patient: record.patient, doctor: record.doctor, reminded };
  };
  const newPatient = async (call: Context, wish: Wish): Promise<Asker> => ({
    accountid: sessions.require(call).id,
    patient: await personOf(call),
    doctor: findDoctor(wish.usertag),
  });

  const priceOf = ({ doctor, record }: Asker, wish: Wish) => {
    const clinic = doctor?.clinics.find(({ clinicid }) => clinicid === wish.clinicid);
    const invite = invites.open(wish.bookinginvite, doctor, practice.now());
    // Undefined means the wish can't be priced: the clinic isn't one of this doctor's, or an
    // invitation was named that isn't open. This differs from a price without `fees`, which means
    // there is nothing to pay.
    if (!clinic || (wish.bookinginvite && !invite)) return undefined;
    return { clinic, invite, fees: feesOf(clinic, wish, Boolean(record), invite) };
  };
  const quote = (asker: Asker, wish: Wish) => {
    const price = priceOf(asker, wish);
    if (!price) return { result: -9 };
    return price.fees ? { result: 1, ...price.fees } : { result: 0 };
  };

  const request = (asker: Asker, wish: Wish) => {
    const { accountid, doctor, patient, record, reminded } = asker;
    const price = priceOf(asker, wish);
    if (!doctor || !price) return { result: -9 };
    const account = practice.accounts.find(accountid);
    const { mobilenumber } = patient;
    // A new patient's mobile number must be the account's own or one it has proved. Patients with
    // a record skip this check, but a doctor in the account's `blockbooking` refuses both kinds.
    const isProved = account?.mobilenumber === mobilenumber || account?.provedNumbers.has(mobilenumber);
    if (account?.blockbooking.includes(doctor.usertag) || !(record || isProved)) return { result: -9 };
    const { clinic, invite, fees } = price;
    const wanted = { accountid, doctor, clinic, patient, record, day: wish.day };
    const refusal = refusalOf(practice, wanted, wish);
    // Who moves an appointment may have another request open at that doctor.
    if (refusal && !(reminded && refusal === -1)) return { result: refusal };
    const answer = wish.letter && letterAnswer(wish.letter, clinic);
    if (answer?.refusal) return { result: answer.refusal };

    // Nothing is stored before this point, so a refusal leaves no trace. Payment comes first in
    // the status: a booking with both a fee and a pending letter starts as 'payment' and answers
    // with result 5, not 'loapending' with 6.
    const booking = book.add({
      ...wanted,
      time: wish.preferredtime,
      virtual: wish.virtual,
      complaint: wish.chiefcomplaint,
      invitetoken: wish.bookinginvite,
      letter: answer?.letter,
      status: fees ? 'payment' : answer?.isPending ? 'loapending' : 'Pending',
    });
    if (account && answer) {
      // The latest comes last.
      delete account.lastbookingdetails[doctor.usertag];
      // Assigning to an existing key would keep its old place, so the deletion above is what moves
      // this doctor to the end.
      account.lastbookingdetails[doctor.usertag] = { hmo: answer.letter.hmo };
    }
    if (invite) invite.status = inviteStatus.booked;
    // Links the old reminder to the new booking: its replies then give the new id as `apptid`, and
    // the old appointment can no longer be confirmed or rejected through it.
    if (reminded?.reminder) Object.assign(reminded.reminder, { status: 'rescheduled', rescheduledTo: booking.id });
    if (fees) return { result: 5, requestid: booking.id, redirect_url: chargeBookingFee(practice, booking, fees) };
    if (answer?.isPending) return { result: 6, requestid: booking.id, loacode: answer.letter.loacode };
    return { result: record ? 1 : 4, requestid: booking.id };
  };

  api.post('/appointments/checkfees', async (call) => call.json(quote(knownPatient(call), await wishOf(call))));
  api.post('/appointments/book', async (call) => call.json(request(knownPatient(call), await wishOf(call))));
  for (const [path, answer] of [
    ['/patient/checkfees', quote],
    ['/patient/register', request],
  ] as const)
    api.post(path, async (call) => {
      // The wish is read first because `newPatient` finds the doctor by its `usertag`.
      const wish = await wishOf(call);
      return call.json(answer(await newPatient(call, wish), wish));
    });

  api.post('/patient/checkbooking', async (call) => {
    const { id, blockbooking } = sessions.require(call);
    const { usertag } = await wishOf(call);
    const held = practice.recordBook.heldBy({ id }).some(({ doctor }) => doctor.usertag === usertag);
    // A block wins over a held record, so a blocked account gets -1 even if it holds a record of
    // this doctor.
    return call.json({ result: blockbooking.includes(usertag) ? -1 : held ? 1 : 3 });
  });
}

/** Why a booking can't be, as the result that says so; 0 when it can. */
function refusalOf(
  { book, now, sandbox }: AppointmentsDesk,
  wanted: Pick<Booking, 'accountid' | 'doctor' | 'clinic' | 'patient' | 'record' | 'day'>,
  wish: Wish,
): number {
  const { doctor, clinic, patient, record, day } = wanted;
  const { min = 0, max = Number.POSITIVE_INFINITY } = doctor.BookingMinMaxAge;
  const age = ageOn(patient.birthdate, formatPhilippineDay(now()));
  // The order decides which code the patient sees when several reasons apply. -1 must stay last:
  // `request` ignores it for a moved appointment, and that is right only because the other reasons
  // have been ruled out by then.
  if (record?.merged) return -2;
  if (!doctor.bookable || record?.blockbooking || !(wish.virtual ? clinic.virtual : clinic.onsite)) return -9;
  // Today is still allowed, as only earlier days are refused here.
  if (day < formatPhilippineDay(now()) || !isOpenOn(clinic, day, now())) return -9;
  if (!clinic.visible || sandbox.use(blockOffs).isBlocked(clinic, day)) return -9;
  // Both limits are inclusive, and a missing one doesn't restrict: with `min` 18 and no `max`, 18
  // passes and 17 gets -10.
  if (age < min || age > max) return -10;
  return book.isBooked(wanted) ? -1 : 0;
}

/**
 * Subtracts the years, less one while this year's birthday is still ahead. For '2018-10-21' on
 * '2025-03-01' that is 7 - 1 = 6, since '03-01' sorts before '10-21'. On the birthday itself
 * nothing is taken off.
 */
const ageOn = (birthdate: string, today: string) =>
  Number(today.slice(0, 4)) - Number(birthdate.slice(0, 4)) - (today.slice(5) < birthdate.slice(5) ? 1 : 0);
