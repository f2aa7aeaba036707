import { httpError } from '../../errorResponses.ts';
import { formatPhilippineDay, hourBefore } from '../../philippineDays.ts';
import { parseTexts } from '../../requestBody.ts';
import type { Sandbox } from '../../sandbox.ts';
import type { Person } from '../records/RecordBook.ts';
import { type Family, requireDoctor } from '../samplePatients/family.ts';
import { samplePatients } from '../samplePatients/samplePatients.ts';
import { appointmentRecord } from './appointmentRecord.ts';
import { type AppointmentsDesk, appointments } from './appointments.ts';
import type { Booking, Letter } from './Booking.ts';
import { findNextOpenDay } from './blockOff.ts';
import { addPaidFee, chargeBookingFee, sampleFees } from './bookingFee.ts';
import { openSurvey } from './clinic.ts';
import { clinicOf } from './samples.ts';

/** The sample patient has a consultation in every state. Other accounts get them on request. */
export function everyState(sandbox: Sandbox) {
  const practice = sandbox.use(appointments);
  const { family, fill } = sandbox.use(samplePatients);
  const families = new Map<string, Family>();
  fill((each) => families.set(each.account.id, each));
  addEveryState(practice, family);
  for (const booking of practice.book.ofRecord(family.daughters))
    if (booking.clinic.virtual) addPaidFee(practice, booking);

  sandbox.control.post(
    '/sample-consultations',
    'Gives the account of this `accountid` a consultation in every state.',
    async (call) => {
      const found = families.get((await parseTexts(call, 'accountid')).accountid);
      if (!found) throw httpError(404, 'There is no such sample account.');
      const added = Object.entries(addEveryState(practice, found));
      return call.json(
        Object.fromEntries(added.map(([state, booking]) => [state, appointmentRecord(sandbox, booking)])),
      );
    },
  );
}

const noLetter: Letter = { hmo: 'MAAGAP', memberid: 'na', loacode: 'na', loafileid: '', companyname: '' };
const askedLetter: Letter = { ...noLetter, memberid: '1168-0042', loacode: 'LOA58213', request: 1 };

const documents = [
  { name: 'Health card', doctype: 'hmocard', required: true, submitted: true },
  { name: 'Government ID', doctype: 'govid', required: true, submitted: false },
];

/** They belong to relatives, so that the patient and her daughter stay free to book. */
function addEveryState(practice: AppointmentsDesk, { account, own }: Family) {
  const { book, now, recordBook } = practice;
  const accountid = account.id;
  const relative = (firstname: string, birthdate: string, gender: number): Person => ({
    ...own.patient,
    firstname,
    birthdate,
    gender,
  });
  const held = (patient: Person, usertag: string) =>
    recordBook.add({ doctor: requireDoctor(usertag), patient, holders: new Set([accountid]) });
  const mother = held(relative('Corazon', '1961-08-02', 1), 'rvillare');
  const nephew = held(relative('Miguel', '2018-10-21', 0), 'cmanalo');
  const niece = held(relative('Bianca', '2012-04-30', 1), 'cmanalo');

  const add = (record: typeof own, virtual: boolean, daysOn: number, rest: Partial<Booking> = {}) => {
    const { doctor, patient } = record;
    const clinic = clinicOf(doctor, virtual);
    const day = daysOn ? findNextOpenDay(clinic, now(), daysOn) : formatPhilippineDay(now());
    return book.add({ accountid, record, doctor, patient, clinic, day, ...rest });
  };
  const billed = (booking: Booking) => {
    chargeBookingFee(practice, booking, sampleFees);
    return booking;
  };
  const paid = (booking: Booking, rest: Partial<Booking> = {}) => {
    addPaidFee(practice, booking);
    return Object.assign(booking, rest);
  };

  const completed = add(mother, false, 0, { status: 'Complete', time: hourBefore(now()) });
  openSurvey(practice, completed);
  const reminded = add(mother, true, 2, { status: 'Queued', time: '19:00' });
  const message = 'We look forward to seeing you. Please tell us whether you can come.';
  reminded.reminder = {
    id: `reminder${reminded.id}`,
    accesstoken: `confirm${reminded.id}`,
    status: 'pending',
    message,
  };

  return {
    serving: add(nephew, false, 0, { status: 'Serving', time: '10:00' }),
    skipped: add(niece, false, 0, { status: 'Skip', time: '09:00' }),
    completed,
    reminded,
    unpaid: billed(add(nephew, true, 4, { status: 'payment' })),
    paid: paid(add(niece, true, 5)),
    refunded: paid(add(niece, true, 1), {
      status: 'Denied',
      reason: 'The doctor is at a conference.',
      answered: now(),
    }),
    cancelled: billed(add(nephew, true, 1, { status: 'cancelled', reason: 'He is well again.' })),
    bringLetter: add(mother, false, 8, { status: 'Queued', time: '14:00', letter: noLetter, documents }),
    letterMissing: add(mother, true, 6, { letter: noLetter }),
    letterAsked: add(niece, false, 3, { status: 'loapending', letter: askedLetter }),
    letterRefused: add(nephew, false, 2, { status: 'loareject', letter: { ...askedLetter, request: 3 } }),
    newPatient: add(mother, false, 9, { record: undefined, patient: relative('Andres', '1959-01-15', 0) }),
  };
}
