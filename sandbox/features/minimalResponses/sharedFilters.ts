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

// Filters that are used for several endpoints or socket events.

type AppointmentSchema = typeof appointments.appointmentSchema;

/** These responses belong to a patient record, so the app already knows the patient and the doctor. */
export const filterAppointment = withoutFields<AppointmentSchema>(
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
const removeQueueFields = withoutFields<AppointmentSchema>('pqeid', 'numpatients');
const removeResponseDate = withoutFields<AppointmentSchema>('responsedate');
const removeRequestFields = withoutFields<AppointmentSchema>('requestid', 'paymentmode');

export const filterRequest: ResponseFilter = (request) => filterAppointment(removeQueueFields(request));
export const filterAcceptedAppointment: ResponseFilter = (appointment) => {
  // Without a response to a request, the clinic has created the appointment itself.
  const hasRequest = Boolean(Object(appointment).responsedate);
  return filterAppointment(hasRequest ? removeResponseDate(appointment) : removeRequestFields(appointment));
};

/** A new patient has no record yet, so the request itself must name the patient and the doctor. */
export const filterNewPatientRequest = withoutFields<AppointmentSchema>(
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

const filterMessage = withoutFields<typeof messaging.chatItemSchema>(
  'clientRefId',
  'token',
  'requesttoken',
  'createdAt',
);
/** Files and calls have an id and a time in other fields. */
const removeIdAndDate = withoutFields<typeof messaging.chatItemSchema>('id', 'date');
const typesWithOtherId = ['attachment', 'file', 'educ', 'session'];
export const filterMessages: ResponseFilter = (messages) =>
  (messages as { msgtype?: string }[]).map((message) => {
    const hasOtherId = typesWithOtherId.includes(message.msgtype ?? '');
    return filterMessage(hasOtherId ? removeIdAndDate(message) : message);
  });

export const filterInvite = withoutFields<typeof appointments.inviteSchema>(
  'doctorname',
  'patienttoken?',
  'ignore?',
  'middlename?',
  'email?',
  'address?',
  'fees?',
);

export const filterOrder = withoutFields<orders.OrderRecord>(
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

/** In lists, orders lack their medicines. The response for a single order contains them. */
const removeMedicines = withoutFields<orders.OrderRecord>('orderData', 'prescriptions');
export const filterListedOrder: ResponseFilter = (order) => {
  const isMedicineOrder = Object(order).ordertype === 'medicine';
  return filterOrder(isMedicineOrder ? removeMedicines(order) : order);
};

export const filterUploadResponse = withoutFields<typeof files.uploadedResponseSchema>(
  'filename',
  'mimetype',
  'datecreated',
);

export const filterPastConsultation = withoutFields<{ data: health.PastConsultation }>(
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

/** The directory returns the response of its search engine as a JSON text. */
type SearchResponse = {
  payload: { doctors: { hits: SchemaValue<typeof directory.hitsTextSchema> }; blockOffs: object };
};
export const filterDoctors = withoutFields<SearchResponse>(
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

export const filterOrderResponse = withoutFields<typeof orders.placedResponseSchema>('daterequested', 'status');
export const filterReceivedFiles = withoutFields<typeof files.receivedFilesResponseSchema>(
  'token',
  'date',
  'coupons?',
  'coupons.shortname',
  'msg?',
);
export const filterBasket = withoutFields<typeof basket.basketResponseSchema>(
  'basket.prescriptions?',
  'basket.prescriptions.token?',
  'basket.prescriptions.remarks?',
  'basket.prescriptions.coupons?',
  'basket.prescriptions.items?',
  'basket.nonprescription?',
);
export const filterOnDemandRequest = withoutFields<typeof onDemand.bookingSchema>(
  'middlename?',
  'rejectreason?',
  'session?',
  'billingsettlementdate?',
);
export const filterSentMessage = withoutFields<typeof messaging.sentResponseSchema>(
  'clientRefId',
  'msg',
  'msgtype',
  'token',
);
export const filterBills = withoutFields<typeof bills.billsResponseSchema>('paymentStatus?', 'paymentDate?', 'rbgi?');
export const filterIdSets = withoutFields<typeof profiles.idSetsResponseSchema>('idsets?', 'idsets.ids.url');
export const filterQuestionnaire = withoutFields<{ data: HealthResponse }>('data.answers?');
export const filterSurvey = withoutFields<typeof feedback.surveyEventSchema>(
  'status?',
  'creationdate',
  'orderdate',
  'queuedate',
);
