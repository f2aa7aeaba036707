import type { bookingSchema } from '@/modules/onDemand/schemas';

import { minuteMs, toISO } from '../../clock.ts';
import { formatPhilippineDay } from '../../philippineDays.ts';
import { SeededRandom } from '../../random.ts';
import { checkResponseType } from '../../responseTypes.ts';
import type { Doctor } from '../../samples/doctor.ts';
import type { Sandbox } from '../../sandbox.ts';
import { appointmentFeature } from '../appointments/appointments.ts';
import { paymentGatewayFeature } from '../payments/gateway.ts';
import { socketFeature } from '../realtime/realtime.ts';
import type { PatientRecord, Person } from '../records/RecordStore.ts';

/** The codes of the request statuses, by name. The socket events end with these names, as in "odbooking-accept". */
const statusCodes = { forapproval: 1, payment: 2, accept: 3, reject: 4, cancel: 5, autocancel: 6, paymentexpire: 7 };
type Status = keyof typeof statusCodes;

/** The patient has this time to pay. Then, the doctor has the same time again to respond. */
const timeLimit = 10 * minuteMs;

type RequestDetails = {
  accountid: string;
  doctor: Doctor;
  patient: Person;
  campaignid: string;
  reason: string;
  fee: { subtotal: number; service_charge: number };
};

/** A patient's request for an immediate online consultation. */
export type OnDemandRequest = RequestDetails & {
  id: string;
  status: Status;
  requestedAt: number;
  paidAt?: number;
  rejectreason?: string;
  /** The patient record that is created when the doctor accepts the request. */
  record?: PatientRecord;
};

export const isOpen = ({ status }: OnDemandRequest) => status === 'payment' || status === 'forapproval';

/** Stores the requests for on-demand consultations, and changes their status. */
export function onDemandStoreFeature(sandbox: Sandbox) {
  const { appointmentStore, recordStore, getCurrentTime } = sandbox.getFeature(appointmentFeature);
  const paymentGateway = sandbox.getFeature(paymentGatewayFeature);
  const random = new SeededRandom('onDemand');
  const requests: OnDemandRequest[] = [];

  function changeStatus(request: OnDemandRequest, status: Status) {
    request.status = status;
    sandbox
      .getFeature(socketFeature)
      .emitToAccount(request.accountid, `odbooking-${status}`, { requestid: request.id });
  }

  /** Ends an open request because the patient has not paid in time, or the doctor has not responded in time. */
  function expire(request: OnDemandRequest) {
    changeStatus(request, request.paidAt ? 'autocancel' : 'paymentexpire');
  }

  /** Returns all requests, newest first. Ends open requests whose time limit is over. */
  function getAll(): OnDemandRequest[] {
    for (const request of requests.filter(isOpen)) {
      const limitStart = request.paidAt ?? request.requestedAt;
      if (getCurrentTime() > limitStart + timeLimit) expire(request);
    }
    return requests;
  }

  function findByAccount({ id }: { id: string }): OnDemandRequest[] {
    return getAll().filter(({ accountid }) => accountid === id);
  }

  function add(details: RequestDetails & Partial<OnDemandRequest>): OnDemandRequest {
    const request: OnDemandRequest = {
      id: random.createId(),
      status: 'payment',
      requestedAt: getCurrentTime(),
      ...details,
    };
    requests.unshift(request);
    return request;
  }

  /** Creates a request and its bill. The doctor receives the request after the patient has paid. */
  function reserve(details: RequestDetails): OnDemandRequest {
    const request = add(details);
    paymentGateway.createBill({
      id: `bill-${request.id}`,
      type: 'ondemand',
      accountid: details.accountid,
      title: `Consultation now with Dr. ${details.doctor.name}`,
      subtotal: details.fee.subtotal,
      serviceCharge: details.fee.service_charge,
      returnQuery: { type: 'ondemand', bookingid: request.id },
      isCancelled() {
        const isActive = getAll().includes(request) && (isOpen(request) || request.status === 'accept');
        return !isActive;
      },
      onPaid() {
        request.paidAt = getCurrentTime();
        changeStatus(request, 'forapproval');
      },
    });
    changeStatus(request, 'payment');
    return request;
  }

  /** The doctor accepts the request. The patient gets a record at the doctor and an appointment for today. */
  function accept(request: OnDemandRequest) {
    const { accountid, doctor, patient, reason } = request;
    const record = recordStore.addForRequest(request);
    const clinic = doctor.clinics.find(({ virtual }) => virtual);
    if (clinic)
      appointmentStore.add({
        accountid,
        doctor,
        clinic,
        patient,
        record,
        complaint: reason,
        day: formatPhilippineDay(getCurrentTime()),
        status: 'Queued',
      });
    request.record = record;
    changeStatus(request, 'accept');
  }

  function format({ id, status, requestedAt, paidAt, doctor, record, ...request }: OnDemandRequest) {
    return checkResponseType<typeof bookingSchema>()({
      _id: id,
      status: statusCodes[status],
      bookingdate: toISO(requestedAt),
      paymentdeadline: toISO(requestedAt + timeLimit),
      ...(paidAt && { billingsettlementdate: toISO(paidAt), approvaldeadline: toISO(paidAt + timeLimit) }),
      billurl: paymentGateway.getPaymentURL(`bill-${id}`),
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
  }

  return { getAll, findByAccount, add, reserve, accept, expire, changeStatus, format };
}
