import type * as appointments from '@/modules/appointments/schemas';
import type * as directory from '@/modules/directory/schemas';
import type * as feedback from '@/modules/feedback/schemas';
import type * as files from '@/modules/files/schemas';
import type { HealthResponse } from '@/modules/healthRecords/healthUpdate/schemas';
import type * as health from '@/modules/healthRecords/schemas';
import type * as messaging from '@/modules/messaging/schemas';
import type * as onDemand from '@/modules/onDemand/schemas';
import type * as basket from '@/modules/orders/basket/schemas';
import type * as orders from '@/modules/orders/schemas';
import type * as profiles from '@/modules/profiles/schemas';
import type * as bills from '@/modules/transactions/schemas';

import type { ReadBy } from '../../sentAs.ts';
import { lacking, type Spare } from './lacking.ts';

// What several calls bring.

type Visit = typeof appointments.appointmentSchema;

/** For a visit that is asked for by the patient's record, which tells who she is and who the doctor is. */
export const visit = lacking<Visit>(
  'token',
  'matchtype',
  'usertag',
  'displayname',
  'doctorname',
  'doctorfirstname',
  'doctormiddlename',
  'doctorlastname',
  'profile_url',
  'mainspecialty',
  'firstname',
  'middlename',
  'lastname',
  'requestdate',
  'appointmentdate',
  'virtual',
  'reason?',
);
const unaccepted = lacking<Visit>('pqeid', 'numpatients');
const accepted = lacking<Visit>('responsedate');
/** Nobody has asked for a visit that the clinic enters by itself: it has nothing of a request. */
const entered = lacking<Visit>('requestid', 'paymentmode');

export const request: Spare = (given) => visit(unaccepted(given));
export const taken: Spare = (given) => visit((Object(given).responsedate ? accepted : entered)(given));

/** A new patient has no record yet, so the request itself tells of both. */
export const newRequest = lacking<Visit>(
  'date',
  'matchtype',
  'displayname',
  'doctorfirstname',
  'doctormiddlename',
  'doctorlastname',
  'mainspecialty',
  'numpatients',
  'virtual',
  'middlename?',
  'reason?',
);

/** Who has just sent a message gets the phone's own id for it back; in a list nobody repeats it. */
const message = lacking<typeof messaging.chatItem>('clientRefId', 'token', 'requesttoken', 'createdAt');
/** These are known by their upload or their call, and have a time under a name of their own. */
const notWritten = lacking<typeof messaging.chatItem>('id', 'date');
export const messages: Spare = (given) =>
  (given as { msgtype?: string }[]).map((one) =>
    message(['attachment', 'file', 'educ', 'session'].includes(one.msgtype ?? '') ? notWritten(one) : one),
  );

export const invite = lacking<typeof appointments.inviteSchema>(
  'doctorname',
  'patienttoken?',
  'ignore?',
  'middlename?',
  'email?',
  'address?',
  'fees?',
);

export const order = lacking<orders.OrderRecord>(
  'token?',
  'files?',
  'ids?',
  'coupons?',
  'surveyinfo?',
  'remarks?',
  'reason?',
  'cancelreason?',
  'paymentlink?',
  'deliverylink?',
  'lastOrderMessage.clientRefId',
);

/** Which medicines were ordered stands on the order's own page. */
const withoutMedicines = lacking<orders.OrderRecord>('orderData', 'prescriptions');
export const listedOrder: Spare = (given) =>
  order(Object(given).ordertype === 'medicine' ? withoutMedicines(given) : given);

export const uploaded = lacking<typeof files.uploadedReply>('filename', 'mimetype', 'datecreated');

export const pastVisit = lacking<{ data: health.PastConsultation }>(
  'data.appointmentdate',
  'data.starttime',
  'data.endtime',
  'data.immunizations?',
  'data.immunizations.doseno',
  'data.immunizations.dateexpire',
  'data.immunizations.lotno',
  'data.files?',
  'data.latestvitals.heights.date',
  'data.latestvitals.weights.date',
);

/** The directory hands on its search engine's answer as text. */
type Found = { payload: { doctors: { hits: ReadBy<typeof directory.hitsText> }; blockOffs: object } };
export const doctors = lacking<Found>(
  'payload.blockOffs?',
  'payload.doctors.hits.max_score',
  'payload.doctors.hits.hits._source.uri',
  'payload.doctors.hits.hits._source.title?',
  'payload.doctors.hits.hits._source.image?',
  'payload.doctors.hits.hits._source.description?',
  'payload.doctors.hits.hits._source.badges?',
  'payload.doctors.hits.hits._source.faqs?',
  'payload.doctors.hits.hits._source.organization?',
  'payload.doctors.hits.hits._source.provider?',
  'payload.doctors.hits.hits._source.hideSalutation?',
  'payload.doctors.hits.hits._source.name?',
  'payload.doctors.hits.hits._source.vxBanners?',
  'payload.doctors.hits.hits._source.professional.subspecialty?',
  'payload.doctors.hits.hits._source.clinics.visible?',
  'payload.doctors.hits.hits._source.clinics.virtual?',
  'payload.doctors.hits.hits._source.clinics.onsite?',
  'payload.doctors.hits.hits._source.clinics.ServiceAllArea?',
  'payload.doctors.hits.hits._source.clinics.servicelocations?',
  'payload.doctors.hits.hits._source.clinics.hospital?',
  'payload.doctors.hits.hits._source.clinics.clinicimage?',
  'payload.doctors.hits.hits._source.clinics.hmos?',
  'payload.doctors.hits.hits._source.clinics.schedule?',
);

export const placed = lacking<typeof orders.placedReply>('daterequested', 'status');
export const received = lacking<typeof files.receivedFilesReply>(
  'token',
  'date',
  'coupons?',
  'coupons.shortname',
  'msg?',
);
export const wholeBasket = lacking<typeof basket.basketReply>(
  'basket.prescriptions?',
  'basket.prescriptions.token?',
  'basket.prescriptions.remarks?',
  'basket.prescriptions.coupons?',
  'basket.prescriptions.items?',
  'basket.nonprescription?',
);
export const onDemandRequest = lacking<typeof onDemand.bookingSchema>(
  'middlename?',
  'rejectreason?',
  'session?',
  'billingsettlementdate?',
);
export const sent = lacking<typeof messaging.sentReply>('clientRefId', 'msg', 'msgtype', 'token');
export const bill = lacking<typeof bills.billsReply>('paymentStatus?', 'paymentDate?', 'rbgi?');
export const idSets = lacking<typeof profiles.idSetsReply>('idsets?', 'idsets.ids.url');
export const questionnaire = lacking<{ data: HealthResponse }>('data.answers?');
export const survey = lacking<typeof feedback.surveyEvent>('status?', 'creationdate', 'orderdate', 'queuedate');
