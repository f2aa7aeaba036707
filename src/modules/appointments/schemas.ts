import { resultResponseSchema, success } from '@/core/schemas/results';
import {
  anything,
  dictionaryOf,
  fallback,
  flag,
  type Infer,
  id,
  instant,
  listOf,
  number,
  objectOf,
  oneOf,
  optional,
  type Schema,
  text,
  textOrNumber,
  withDefault,
} from '@/core/schemas/schema';

import { AppointmentStatusKeys } from './constants';
import { CheckBookingResults, LOAVerifyResults } from './resultCodes';

const requirements = objectOf({
  rrid: optional(id),
  url: optional(text),
  documents: fallback(
    listOf(
      objectOf({
        name: optional(text),
        doctype: fallback(text, ''),
        required: fallback(flag, false),
        submitted: fallback(flag, false),
      }),
    ),
    [],
  ),
});

const appointmentFields = objectOf({
  status: optional(oneOf(...AppointmentStatusKeys)),
  /** The ID of the booking request: `requesttoken` for new patients, otherwise `requestid`. */
  requestid: optional(id),
  requesttoken: optional(id),
  /** Increases with each request to an insurer's queue. */
  VXRequestID: optional(number),
  /** The ID of the place in the doctor's queue. */
  pqeid: optional(id),
  /** The token of the patient record. */
  token: optional(id),
  matchtype: optional(text),
  /** Why the request was declined or cancelled. */
  reason: optional(text),

  /** The start of the day in Philippine time. Some requests of new patients only have `appointmentdate`. */
  date: optional(instant),
  appointmentdate: optional(instant),
  /** The date and time of the appointment. */
  starttime: optional(instant),
  expirydate: optional(instant),
  /** When the patient sent the request. */
  requestdate: optional(instant),
  /** When the clinic responded. */
  responsedate: optional(instant),
  numpatients: optional(number),

  clinicid: optional(textOrNumber),
  clinicname: optional(text),
  virtual: optional(flag),
  virtualconsult: optional(flag),
  chiefcomplaint: optional(text),

  /** The doctor and the patient. */
  usertag: optional(text),
  displayname: optional(text),
  doctorname: optional(text),
  doctorfirstname: optional(text),
  doctormiddlename: optional(text),
  doctorlastname: optional(text),
  profile_url: optional(text),
  avatar: optional(text),
  mainspecialty: optional(text),
  firstname: optional(text),
  middlename: optional(text),
  lastname: optional(text),

  paymentmode: optional(text),
  /** The booking fee in pesos, and its bill. `billingsettlementdate` is missing until the bill is paid. */
  subtotal: optional(number),
  service_charge: optional(number),
  feetype: optional(number),
  billid: optional(id),
  billurl: optional(text),
  billingsettlementdate: optional(instant),

  /** The health card (HMO), and the insurer's letter of authorisation (LOA). */
  hmo: optional(text),
  memberid: optional(id),
  loacode: optional(id),
  loafileurl: optional(text),
  loaverificationstatus: optional(number),
  loarequeststatus: optional(number),
  expectedTime: optional(text),
  loa: optional(
    objectOf({
      hmo: optional(text),
      hmoid: optional(textOrNumber),
      memberid: optional(id),
      loacode: optional(id),
    }),
  ),

  /** The token of the doctor's invitation that the patient accepted. */
  bookinginvite: optional(id),
  reminderid: optional(id),
  confirmationstatus: optional(number),
  requirements: optional(requirements),
  surveyinfo: optional(objectOf({ surveyid: optional(id), status: optional(number) })),
  lastMessage: optional(anything),
});

/** Rejects error responses, which have status 200 and only contain `result: -9`. */
const rejectErrors =
  <Value>(schema: Schema<Value>): Schema<Value> =>
  (body) =>
    resultResponseSchema(body)?.result === -9 ? undefined : schema(body);

/** Copies `appointmentdate` to `date` if a new patient's request has no `date`. */
export const appointmentSchema: typeof appointmentFields = (body) => {
  const appointment = appointmentFields(body);
  const isDateMissing = appointment?.appointmentdate && !appointment.date;
  return isDateMissing ? { ...appointment, date: appointment.appointmentdate } : appointment;
};

export const appointmentsSchema = listOf(appointmentSchema);

export const upcomingAppointmentsSchema = rejectErrors(
  objectOf({ now: optional(appointmentSchema), future: withDefault(appointmentsSchema, []) }),
);

const inviteFields = {
  invitetoken: id,
  status: optional(number),
  /** Whether the patient ignores the invitation. */
  ignore: fallback(flag, false),
  expirydate: optional(instant),
  usertag: optional(text),
  clinicid: optional(textOrNumber),
  clinicname: optional(text),
  appointmentdate: optional(instant),
  /** "HH:mm" in the clinic's time zone. */
  preferredtime: optional(text),
  virtualconsult: optional(flag),
  reasonforvisit: optional(text),
  matchtype: optional(text),
  /** The token of the patient record. Missing for new patients. */
  patienttoken: optional(id),
  invitefeetype: optional(number),
  /** The fees in pesos. `displayfees` replaces `fees` on the screen if it is set. */
  fees: optional(
    listOf(objectOf({ subtotal: optional(number), service_charge: fallback(number, 0), feetype: fallback(number, 0) })),
  ),
  displayfees: optional(objectOf({ fee: optional(number), servicecharge: fallback(number, 0) })),
  firstname: optional(text),
  middlename: optional(text),
  lastname: optional(text),
  gender: optional(textOrNumber),
  birthdate: optional(instant),
  email: optional(text),
  address: optional(text),
  mobilenumber: optional(text),
  doctorname: optional(text),
  doctorfirstname: optional(text),
  doctormiddlename: optional(text),
  doctorlastname: optional(text),
  profile_url: optional(text),
  avatar: optional(text),
};

/** A doctor's invitation to book. */
export const inviteSchema = objectOf(inviteFields);

export const inviteResponseSchema = objectOf({ result: success, ...inviteFields });
export const invitesResponseSchema = objectOf({ result: success, invites: withDefault(listOf(inviteSchema), []) });

/** A missing `result` means success. */
export const ignoreInviteSchema = objectOf({ result: (result = 1) => success(result) });

export const appointmentResponseSchema = rejectErrors(appointmentSchema);
export const updateLOASchema = rejectErrors(anything);

/** The verification result is in `status`, or in `result` if `status` is 0 or missing. */
export const verifyLOASchema = objectOf({
  status: fallback(number, 0),
  result: fallback(number, LOAVerifyResults.FAILED),
});

const { CAN_BOOK, VERIFICATION_REQUIRED, CANT_FIND_RECORD, CANNOT_BOOK } = CheckBookingResults;
export const checkBookingSchema = objectOf({
  result: oneOf(CAN_BOOK, VERIFICATION_REQUIRED, CANT_FIND_RECORD, CANNOT_BOOK),
});

export const bookingResponseSchema = objectOf({
  result: number,
  requestid: optional(id),
  loacode: optional(id),
  /** The payment page for the booking fee. */
  redirect_url: optional(text),
});

/** The fees are in pesos. */
export const feesSchema = objectOf({ result: number, fee: optional(number), servicecharge: optional(number) });

/** By year, a bit mask for each month: the lowest bit is the first day. `null` if no day is blocked. */
const monthsByYear = dictionaryOf(listOf(fallback(number, null)));
const blockedMonths = fallback(monthsByYear, {} as Infer<typeof monthsByYear>);

export const blockedDaysSchema = objectOf({ clinicid: textOrNumber, f2f: blockedMonths, virtual: blockedMonths });
const blockedDaysResponse = objectOf({ payload: listOf(blockedDaysSchema) });
const successWithoutPayload = objectOf({ statusCode: oneOf(0), payload: withDefault(listOf(blockedDaysSchema), []) });
/** If the doctor has no blocked days, the response may only contain the status code. */
export const blockedDaysResponseSchema: typeof blockedDaysResponse = (body) =>
  blockedDaysResponse(body) ?? successWithoutPayload(body);
