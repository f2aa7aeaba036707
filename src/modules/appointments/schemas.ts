import { resultResponseSchema, success } from '@/core/schemas/results';
import {
  anything,
  defaultIfMissing,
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
} from '@/core/schemas/schema';

import { AppointmentStatusKeys } from './constants';
import { CheckBookingResults, LOAVerifyResults } from './resultCodes';

/** The documents that the clinic asks for before an appointment. */
const requirementsSchema = objectOf({
  /** The ID of these requirements. */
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

const appointmentFieldsSchema = objectOf({
  status: optional(oneOf(...AppointmentStatusKeys)),
  /** The ID of an existing patient's booking request. */
  requestid: optional(id),
  /** The ID of a new patient's booking request. */
  requesttoken: optional(id),
  /** Only for consultations with doctors who work for an insurer. */
  VXRequestID: optional(number),
  /** Identifies the appointment in the clinic's queue. */
  pqeid: optional(id),
  /** Identifies the patient record (the patient's data at one doctor). */
  token: optional(id),
  matchtype: optional(text),
  /** Why the booking request was declined or cancelled. */
  reason: optional(text),

  /** The start of the appointment's day in Philippine time. */
  date: optional(instant),
  /** Some booking requests of new patients have this field instead of `date`. */
  appointmentdate: optional(instant),
  /** When the appointment starts. Missing if only the day is known. */
  starttime: optional(instant),
  expirydate: optional(instant),
  /** When the patient sent the booking request. */
  requestdate: optional(instant),
  /** When the clinic responded to the booking request. */
  responsedate: optional(instant),
  /** The number of patients ahead in the clinic's queue. */
  numpatients: optional(number),

  clinicid: optional(textOrNumber),
  clinicname: optional(text),
  virtual: optional(flag),
  virtualconsult: optional(flag),
  chiefcomplaint: optional(text),

  /** Identifies the doctor. */
  usertag: optional(text),
  displayname: optional(text),
  doctorname: optional(text),
  doctorfirstname: optional(text),
  doctormiddlename: optional(text),
  doctorlastname: optional(text),
  profile_url: optional(text),
  avatar: optional(text),
  mainspecialty: optional(text),

  /** The patient's name. */
  firstname: optional(text),
  middlename: optional(text),
  lastname: optional(text),

  paymentmode: optional(text),
  /** The booking fee in pesos is the sum of `subtotal` and `service_charge`. */
  subtotal: optional(number),
  service_charge: optional(number),
  feetype: optional(number),
  billid: optional(id),
  billurl: optional(text),
  /** When the patient paid the bill. */
  billingsettlementdate: optional(instant),

  /** The insurer's code, if the patient pays with a health card. */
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
  requirements: optional(requirementsSchema),
  surveyinfo: optional(objectOf({ surveyid: optional(id), status: optional(number) })),
  lastMessage: optional(anything),
});

const errorResult = -9;

/** Error responses also have the HTTP status 200, so this schema recognises them by their `result`. */
const rejectErrors =
  <Value>(schema: Schema<Value>): Schema<Value> =>
  (body) => {
    const isError = resultResponseSchema(body)?.result === errorResult;
    return isError ? undefined : schema(body);
  };

/** Some booking requests of new patients have no `date`, only an `appointmentdate`. The app always uses `date`. */
export const appointmentSchema: typeof appointmentFieldsSchema = (body) => {
  const appointment = appointmentFieldsSchema(body);
  const hasOnlyAppointmentDate = !!appointment?.appointmentdate && !appointment.date;
  return hasOnlyAppointmentDate ? { ...appointment, date: appointment.appointmentdate } : appointment;
};

export const appointmentsSchema = listOf(appointmentSchema);

export const upcomingAppointmentsResponseSchema = rejectErrors(
  objectOf({ now: optional(appointmentSchema), future: defaultIfMissing(appointmentsSchema, []) }),
);

const inviteFields = {
  invitetoken: id,
  status: optional(number),
  ignore: fallback(flag, false),
  expirydate: optional(instant),
  usertag: optional(text),
  clinicid: optional(textOrNumber),
  clinicname: optional(text),
  appointmentdate: optional(instant),
  /** The time of the appointment in the Philippines, such as "14:30". */
  preferredtime: optional(text),
  virtualconsult: optional(flag),
  reasonforvisit: optional(text),
  matchtype: optional(text),
  /** Identifies the patient record. Missing for new patients, because the doctor has no record of them yet. */
  patienttoken: optional(id),
  invitefeetype: optional(number),
  /** The fees in pesos. `feetype` is the group of patients to which a fee applies (see `InviteFeeTypes`). */
  fees: optional(
    listOf(objectOf({ subtotal: optional(number), service_charge: fallback(number, 0), feetype: fallback(number, 0) })),
  ),
  /** If this field contains an amount, the screens show this amount instead of `fees`. */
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
export const invitesResponseSchema = objectOf({ result: success, invites: defaultIfMissing(listOf(inviteSchema), []) });

/** A response without a `result` is also successful. */
export const ignoreInviteResponseSchema = objectOf({ result: (result = 1) => success(result) });

export const appointmentResponseSchema = rejectErrors(appointmentSchema);
export const updateLOAResponseSchema = rejectErrors(anything);

/** `status` contains the result of the verification. If `status` is 0 or missing, `result` contains it instead. */
export const verifyLOAResponseSchema = objectOf({
  status: fallback(number, 0),
  result: fallback(number, LOAVerifyResults.FAILED),
});

const { CAN_BOOK, VERIFICATION_REQUIRED, CANT_FIND_RECORD, CANNOT_BOOK } = CheckBookingResults;
export const checkBookingResponseSchema = objectOf({
  result: oneOf(CAN_BOOK, VERIFICATION_REQUIRED, CANT_FIND_RECORD, CANNOT_BOOK),
});

export const bookingResponseSchema = objectOf({
  result: number,
  requestid: optional(id),
  loacode: optional(id),
  /** The payment page for the booking fee. */
  redirect_url: optional(text),
});

/** `fee` and `servicecharge` are amounts in pesos. */
export const feesResponseSchema = objectOf({ result: number, fee: optional(number), servicecharge: optional(number) });

/**
 * The blocked days by year. Each year has a list with one bit mask per month: the lowest bit is the first day of the
 * month. `null` means that no day of the month is blocked.
 */
const monthsByYearSchema = dictionaryOf(listOf(fallback(number, null)));
const blockedMonthsSchema = fallback(monthsByYearSchema, {} as Infer<typeof monthsByYearSchema>);

/**
 * The days on which patients can't book a clinic: `f2f` for visits to the clinic, `virtual` for online consultations.
 */
export const blockedDaysSchema = objectOf({
  clinicid: textOrNumber,
  f2f: blockedMonthsSchema,
  virtual: blockedMonthsSchema,
});
const payloadResponseSchema = objectOf({ payload: listOf(blockedDaysSchema) });
const successResponseSchema = objectOf({
  statusCode: oneOf(0),
  payload: defaultIfMissing(listOf(blockedDaysSchema), []),
});
/** Without a payload, a response is only valid if its `statusCode` is 0. The doctor then has no blocked days. */
export const blockedDaysResponseSchema: typeof payloadResponseSchema = (body) =>
  payloadResponseSchema(body) ?? successResponseSchema(body);
