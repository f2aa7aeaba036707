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

import type { SchemaValue } from '../../responseTypes.ts';
import { type ResponseFilter, withoutFields } from './withoutFields.ts';

// What several calls bring.

type Visit = typeof appointments.appointmentSchema;

/** For a visit that is asked for by the patient's record, which tells who she is and who the doctor is. */
export const visit = withoutFields<Visit>(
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
const unaccepted = withoutFields<Visit>('pqeid', 'numpatients');
const accepted = withoutFields<Visit>('responsedate');
/** Nobody has asked for a visit that the clinic enters by itself: it has nothing of a request. */
const entered = withoutFields<Visit>('requestid', 'paymentmode');

export const request: ResponseFilter = (given) => visit(unaccepted(given));
export const taken: ResponseFilter = (given) => visit((Object(given).responsedate ? accepted : entered)(given));

/** A new patient has no record yet, so the request itself tells of both. */
export const newRequest = withoutFields<Visit>(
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
const message = withoutFields<typeof messaging.chatItemSchema>('clientRefId', 'token', 'requesttoken', 'createdAt');
/** These are known by their upload or their call, and have a time under a name of their own. */
const notWritten = withoutFields<typeof messaging.chatItemSchema>('id', 'date');
export const messages: ResponseFilter = (given) =>
  (given as { msgtype?: string }[]).map((one) =>
    message(['attachment', 'file', 'educ', 'session'].includes(one.msgtype ?? '') ? notWritten(one) : one),
  );

export const invite = withoutFields<typeof appointments.inviteSchema>(
  'doctorname',
  'patienttoken?',
  'ignore?',
  'middlename?',
  'email?',
  'address?',
  'fees?',
);

export const order = withoutFields<orders.OrderRecord>(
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
const withoutMedicines = withoutFields<orders.OrderRecord>('orderData', 'prescriptions');
export const listedOrder: ResponseFilter = (given) =>
  order(Object(given).ordertype === 'medicine' ? withoutMedicines(given) : given);

export const uploaded = withoutFields<typeof files.uploadedResponseSchema>('filename', 'mimetype', 'datecreated');

export const pastVisit = withoutFields<{ data: health.PastConsultation }>(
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
type Found = { payload: { doctors: { hits: SchemaValue<typeof directory.hitsTextSchema> }; blockOffs: object } };
export const doctors = withoutFields<Found>(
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

export const placed = withoutFields<typeof orders.placedResponseSchema>('daterequested', 'status');
export const received = withoutFields<typeof files.receivedFilesResponseSchema>(
  'token',
  'date',
  'coupons?',
  'coupons.shortname',
  'msg?',
);
export const wholeBasket = withoutFields<typeof basket.basketResponseSchema>(
  'basket.prescriptions?',
  'basket.prescriptions.token?',
  'basket.prescriptions.remarks?',
  'basket.prescriptions.coupons?',
  'basket.prescriptions.items?',
  'basket.nonprescription?',
);
export const onDemandRequest = withoutFields<typeof onDemand.bookingSchema>(
  'middlename?',
  'rejectreason?',
  'session?',
  'billingsettlementdate?',
);
export const sent = withoutFields<typeof messaging.sentResponseSchema>('clientRefId', 'msg', 'msgtype', 'token');
export const bill = withoutFields<typeof bills.billsResponseSchema>('paymentStatus?', 'paymentDate?', 'rbgi?');
export const idSets = withoutFields<typeof profiles.idSetsResponseSchema>('idsets?', 'idsets.ids.url');
export const questionnaire = withoutFields<{ data: HealthResponse }>('data.answers?');
export const survey = withoutFields<typeof feedback.surveyEvent>('status?', 'creationdate', 'orderdate', 'queuedate');
