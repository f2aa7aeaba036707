/*
 * Cuts sample responses down to what a sparse back end would send, with filters for the various
 * kinds of records and responses. `createFieldRemover` builds a filter from two lists:
 * `alwaysRemoved` for fields that go whatever they contain, and `removedIfEmpty` for fields that
 * go only when they hold nothing. A dotted path such as `coupons.shortname` names a field inside
 * another one. Where the choice depends on the data, as for accepted appointments, chat messages
 * and listed orders, a small function inspects the value first, applies a narrower remover if
 * needed, and passes the result on to the shared one.
 */
import type * as appointments from '@/modules/appointments/schemas';
import type * as directory from '@/modules/directory/schemas';
import type * as feedback from '@/modules/feedback/schemas';
import type * as files from '@/modules/files/schemas';
import type { FetchedQuestionnaire } from '@/modules/healthRecords/healthUpdate/schemas';
import type * as health from '@/modules/healthRecords/schemas';
import type * as messaging from '@/modules/messaging/schemas';
import type * as onDemand from '@/modules/onDemand/schemas';
import type * as basket from '@/modules/orders/basket/schemas';
import type * as orders from '@/modules/orders/schemas';
import type * as profiles from '@/modules/profiles/schemas';
import type * as bills from '@/modules/transactions/schemas';

import type { SchemaValue } from '../../responseTypes.ts';
import { createFieldRemover, type ResponseFilter } from './createFilters.ts';

// These filters remove the fields that the real back end sometimes omits, so that tests can check the app without them.

type AppointmentSchema = typeof appointments.appointmentSchema;

/** Also removes the names of the patient and the doctor, because the app can read them from the patient record. */
export const minimizeAppointment = createFieldRemover<AppointmentSchema>({
  alwaysRemoved: [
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
  ],
  removedIfEmpty: ['reason'],
});
/**
 * Used for open requests only. Accepted appointments keep `pqeid` and `numpatients`.
 */
const removeQueueFields = createFieldRemover<AppointmentSchema>({ alwaysRemoved: ['pqeid', 'numpatients'] });
const removeResponseDate = createFieldRemover<AppointmentSchema>({ alwaysRemoved: ['responsedate'] });
/**
 * The counterpart of `removeResponseDate`: an accepted appointment goes through exactly one of the
 * two.
 */
const removeRequestFields = createFieldRemover<AppointmentSchema>({ alwaysRemoved: ['requestid', 'paymentmode'] });

/**
 * The two removers list different fields, so their order doesn't matter.
 */
export const minimizeRequest: ResponseFilter = (request) => minimizeAppointment(removeQueueFields(request));
export const minimizeAcceptedAppointment: ResponseFilter = (appointment) => {
  // An appointment without a `responsedate` was created by the clinic itself, so it has no booking request.
  const hasRequest = Boolean(Object(appointment).responsedate);
  // The choice is made on the untouched appointment, because `responsedate` may be gone
  // afterwards. An appointment with `responsedate` and `requestid` loses the date but keeps
  // `requestid` and `paymentmode`. One with a missing or empty `responsedate` loses `requestid`
  // and `paymentmode` instead. `Object()` turns null or undefined into an empty object, so that
  // reading the field can't throw.
  return minimizeAppointment(hasRequest ? removeResponseDate(appointment) : removeRequestFields(appointment));
};

/**
 * Keeps `firstname`, `lastname` and `doctorname`, because new patients have no record from which the app could read the
 * names.
 */
export const minimizeNewPatientRequest = createFieldRemover<AppointmentSchema>({
  alwaysRemoved: [
    'date',
    'matchtype',
    'displayname',
    'doctorfirstname',
    'doctormiddlename',
    'doctorlastname',
    'mainspecialty',
    'numpatients',
    'virtual',
  ],
  removedIfEmpty: ['middlename', 'reason'],
});

const minimizeMessage = createFieldRemover<typeof messaging.chatItemSchema>({
  alwaysRemoved: ['clientRefId', 'token', 'requesttoken', 'createdAt'],
});
/**
 * Kept apart from `minimizeMessage`, because other messages must keep their `id` and `date`.
 */
const removeIdAndDate = createFieldRemover<typeof messaging.chatItemSchema>({ alwaysRemoved: ['id', 'date'] });
/**
 * These values are compared with `msgtype` exactly. A new type of file or call keeps its `id` and
 * `date` until it is added here.
 */
const typesOfFilesAndCalls = ['attachment', 'file', 'educ', 'session'];
/** Removes the optional fields of all messages in a chat. */
export const minimizeMessages: ResponseFilter = (messages) =>
  (messages as { msgtype?: string }[]).map((message) => {
    // Files and calls don't need `id` and `date`, because they also have fields such as `uploadid` and `received`.
    const isFileOrCall = typesOfFilesAndCalls.includes(message.msgtype ?? '');
    // A message without a `msgtype` is compared as an empty text, which is not in the list, so it
    // keeps its `id` and `date`.
    return minimizeMessage(isFileOrCall ? removeIdAndDate(message) : message);
  });

export const minimizeInvite = createFieldRemover<typeof appointments.inviteSchema>({
  alwaysRemoved: ['doctorname'],
  removedIfEmpty: ['patienttoken', 'ignore', 'middlename', 'email', 'address', 'fees'],
});

/**
 * `lastOrderMessage` itself stays, and only its `clientRefId` is removed. The other fields go only
 * if they are empty, so an order with coupons or files still shows them.
 */
export const minimizeOrder = createFieldRemover<orders.OrderRecord>({
  alwaysRemoved: ['lastOrderMessage.clientRefId'],
  removedIfEmpty: [
    'token',
    'files',
    'ids',
    'coupons',
    'surveyinfo',
    'remarks',
    'reason',
    'cancelreason',
    'paymentlink',
    'deliverylink',
  ],
});

/** The back end can omit the medicines in the list of orders, but not in the response for a single order. */
const removeMedicines = createFieldRemover<orders.OrderRecord>({ alwaysRemoved: ['orderData', 'prescriptions'] });
/**
 * For orders within a list. Use `minimizeOrder` for a single order, which must keep its medicines.
 */
export const minimizeListedOrder: ResponseFilter = (order) => {
  // Other types of orders keep `orderData` and `prescriptions` even in the list. `Object()` lets a
  // null order pass this check without an error.
  const isMedicineOrder = Object(order).ordertype === 'medicine';
  return minimizeOrder(isMedicineOrder ? removeMedicines(order) : order);
};

export const minimizeUploadResponse = createFieldRemover<typeof files.uploadedResponseSchema>({
  alwaysRemoved: ['filename', 'mimetype', 'datecreated'],
});

/**
 * The paths start with `data`, because the filter gets the whole response and not just the
 * consultation. `data.immunizations` is affected twice: entries lose their dose number, expiry
 * date and lot number, and the field itself goes if it is empty.
 */
export const minimizePastConsultation = createFieldRemover<{ data: health.PastConsultation }>({
  alwaysRemoved: [
    'data.appointmentdate',
    'data.starttime',
    'data.endtime',
    'data.immunizations.doseno',
    'data.immunizations.dateexpire',
    'data.immunizations.lotno',
    'data.latestvitals.heights.date',
    'data.latestvitals.weights.date',
  ],
  removedIfEmpty: ['data.immunizations', 'data.files'],
});

/** The back end sends `doctors` as a JSON text. This type describes the parsed text. */
type SearchResponse = {
  /**
   * The search result under `hits` has a field that is also called `hits`, which holds the single
   * results. That is why the paths below contain `hits.hits`.
   */
  payload: { doctors: { hits: SchemaValue<typeof directory.resultsJSONSchema> }; blockOffs: object };
};
/**
 * `max_score` belongs to the search result as a whole, while the paths with `_source` lead to the
 * data of a single doctor, and those with `clinics` to the doctor's clinics.
 */
export const minimizeDoctors = createFieldRemover<SearchResponse>({
  alwaysRemoved: ['payload.doctors.hits.max_score', 'payload.doctors.hits.hits._source.uri'],
  removedIfEmpty: [
    'payload.blockOffs',
    'payload.doctors.hits.hits._source.title',
    'payload.doctors.hits.hits._source.image',
    'payload.doctors.hits.hits._source.description',
    'payload.doctors.hits.hits._source.badges',
    'payload.doctors.hits.hits._source.faqs',
    'payload.doctors.hits.hits._source.organization',
    'payload.doctors.hits.hits._source.provider',
    'payload.doctors.hits.hits._source.hideSalutation',
    'payload.doctors.hits.hits._source.name',
    'payload.doctors.hits.hits._source.vxBanners',
    'payload.doctors.hits.hits._source.professional.subspecialty',
    'payload.doctors.hits.hits._source.clinics.visible',
    'payload.doctors.hits.hits._source.clinics.virtual',
    'payload.doctors.hits.hits._source.clinics.onsite',
    'payload.doctors.hits.hits._source.clinics.ServiceAllArea',
    'payload.doctors.hits.hits._source.clinics.servicelocations',
    'payload.doctors.hits.hits._source.clinics.hospital',
    'payload.doctors.hits.hits._source.clinics.clinicimage',
    'payload.doctors.hits.hits._source.clinics.hmos',
    'payload.doctors.hits.hits._source.clinics.schedule',
  ],
});

export const minimizeOrderResponse = createFieldRemover<typeof orders.placedResponseSchema>({
  alwaysRemoved: ['daterequested', 'status'],
});
/**
 * `coupons` is in both lists: a filled one loses just the `shortname` inside it, and an empty one
 * is removed.
 */
export const minimizeReceivedFiles = createFieldRemover<typeof files.receivedFilesResponseSchema>({
  alwaysRemoved: ['token', 'date', 'coupons.shortname'],
  removedIfEmpty: ['coupons', 'msg'],
});
/**
 * Nothing is removed unconditionally here, so a fully filled basket stays as it is.
 * `basket.prescriptions` is listed as a whole and also by its inner fields, which covers both an
 * empty basket and a prescription with empty details.
 */
export const minimizeBasket = createFieldRemover<typeof basket.basketResponseSchema>({
  removedIfEmpty: [
    'basket.prescriptions',
    'basket.prescriptions.token',
    'basket.prescriptions.remarks',
    'basket.prescriptions.coupons',
    'basket.prescriptions.items',
    'basket.nonprescription',
  ],
});
/**
 * These fields fill up as a request proceeds. For example, the on-demand store formats `session`
 * as an empty list until the doctor accepts.
 */
export const minimizeOnDemandRequest = createFieldRemover<typeof onDemand.bookingSchema>({
  removedIfEmpty: ['middlename', 'rejectreason', 'session', 'billingsettlementdate'],
});
export const minimizeSentMessage = createFieldRemover<typeof messaging.sentResponseSchema>({
  alwaysRemoved: ['clientRefId', 'msg', 'msgtype', 'token'],
});
export const minimizeBills = createFieldRemover<typeof bills.billsResponseSchema>({
  removedIfEmpty: ['paymentStatus', 'paymentDate', 'rbgi'],
});
export const minimizeIdSets = createFieldRemover<typeof profiles.idSetsResponseSchema>({
  alwaysRemoved: ['idsets.ids.url'],
  removedIfEmpty: ['idsets'],
});
export const minimizeQuestionnaire = createFieldRemover<{ data: FetchedQuestionnaire }>({
  removedIfEmpty: ['data.answers'],
});
export const minimizeSurvey = createFieldRemover<typeof feedback.surveyEventSchema>({
  alwaysRemoved: ['creationdate', 'orderdate', 'queuedate'],
  removedIfEmpty: ['status'],
});
