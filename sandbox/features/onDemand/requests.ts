/*
 * Requests to consult a doctor at once are kept in memory and led from payment to the doctor's
 * answer. A reserved wish gets a bill; paying it moves the request on to approval, and accepting
 * it makes the patient record and queues an appointment. Changes of state go through move, which
 * also tells the account by a socket event. No timer runs: overdue requests are closed when all is
 * called, so read them through all or ofAccount and not from the bare array.
 */
import type { bookingSchema } from '@/modules/onDemand/schemas';

import { toISO } from '../../clock.ts';
import { formatPhilippineDay } from '../../philippineDays.ts';
import { SeededRandom } from '../../random.ts';
import { withKnownFields } from '../../responseTypes.ts';
import type { Doctor } from '../../samples/doctor.ts';
import type { Sandbox } from '../../sandbox.ts';
import { appointments } from '../appointments/appointments.ts';
import { gateway } from '../payments/gateway.ts';
import { realtime } from '../realtime/realtime.ts';
import type { PatientRecord, Person } from '../records/RecordBook.ts';

/** The states of a request, by the socket event that announces each. */
const statuses = { forapproval: 1, payment: 2, accept: 3, reject: 4, cancel: 5, autocancel: 6, paymentexpire: 7 };

/** For the patient to pay, and then for the doctor to answer. */
const allowedTime = 10 * 60_000;

type Wish = {
  accountid: string;
  doctor: Doctor;
  patient: Person;
  campaignid: string;
  reason: string;
  fee: { subtotal: number; service_charge: number };
};

export type Request = Wish & {
  id: string;
  state: keyof typeof statuses;
  asked: number;
  paid?: number;
  rejectreason?: string;
  record?: PatientRecord;
};

export const isOpen = ({ state }: Request) => state === 'payment' || state === 'forapproval';

/** The requests to consult a doctor at once, and the way each takes. */
export function onDemandRequests(sandbox: Sandbox) {
  const { book, recordBook, now } = sandbox.use(appointments);
  const bills = sandbox.use(gateway);
  const random = new SeededRandom('onDemand');
  const requests: Request[] = [];

  function move(request: Request, state: Request['state']) {
    request.state = state;
    sandbox.use(realtime).toAccount(request.accountid, `odbooking-${state}`, { requestid: request.id });
  }

  /** The newest first; those whose time is up have ended. */
  function all(): Request[] {
    // A paid request is timed from its payment, an unpaid one from when it was asked. Asked at
    // 12:00 and unpaid, it still stands at exactly 12:10 and turns to paymentexpire after that;
    // paid at 12:06, it has until 12:16 and then turns to autocancel.
    for (const request of requests.filter(isOpen)) {
      if (now() > (request.paid ?? request.asked) + allowedTime)
        move(request, request.paid ? 'autocancel' : 'paymentexpire');
    }
    return requests;
  }

  // The wish is spread last, so a caller may bring its own id, state or time and override the
  // defaults. This opens no bill and sends no event.
  function add(wish: Wish & Partial<Request>): Request {
    const request: Request = { id: random.id(), state: 'payment', asked: now(), ...wish };
    requests.unshift(request);
    return request;
  }

  function reserve(wish: Wish): Request {
    const request = add(wish);
    bills.open({
      id: `bill-${request.id}`,
      type: 'ondemand',
      accountid: wish.accountid,
      title: `Consultation now with Dr. ${wish.doctor.name}`,
      subtotal: wish.fee.subtotal,
      serviceCharge: wish.fee.service_charge,
      returnQuery: { type: 'ondemand', bookingid: request.id },
      // Going through all expires an overdue request first, so its bill counts as called off from
      // then on. An accepted request is no longer open, but its bill must stay valid.
      isCalledOff: () => !all().some((known) => known === request && (isOpen(known) || known.state === 'accept')),
      onPaid() {
        request.paid = now();
        move(request, 'forapproval');
      },
    });
    move(request, 'payment');
    return request;
  }

  function accept(request: Request) {
    const { accountid, doctor, patient, reason: complaint } = request;
    const record = recordBook.addFor(request);
    // Without a virtual clinic the doctor gets no appointment, yet the request is still accepted
    // and has its record.
    const clinic = doctor.clinics.find(({ virtual }) => virtual);
    if (clinic)
      book.add({
        accountid,
        doctor,
        clinic,
        patient,
        record,
        complaint,
        day: formatPhilippineDay(now()),
        status: 'Queued',
      });
    // The record must be in place before the event goes out, or a client that fetches the request
    // on hearing of it would find no session token.
    request.record = record;
    move(request, 'accept');
  }

  const shown = ({ id, state, asked, paid, doctor, record, ...request }: Request) =>
    withKnownFields<typeof bookingSchema>()({
      _id: id,
      status: statuses[state],
      bookingdate: toISO(asked),
      paymentdeadline: toISO(asked + allowedTime),
      ...(paid && { billingsettlementdate: toISO(paid), approvaldeadline: toISO(paid + allowedTime) }),
      billurl: bills.pageOf(`bill-${id}`),
      ...request.fee,
      ...request.patient,
      rejectreason: request.rejectreason,
      campaignid: request.campaignid,
      reasonforvisit: request.reason,
      doctorid: doctor.doctorid,
      doctorname: doctor.provider ? doctor.name : `Dr. ${doctor.name}`,
      profile_url: doctor.profile_url,
      mainspecialty: doctor.mainspecialty,
      session: record ? [{ token: record.token }] : [],
    });

  const ofAccount = ({ id }: { id: string }) => all().filter(({ accountid }) => accountid === id);
  return { all, ofAccount, add, reserve, accept, move, shown };
}
