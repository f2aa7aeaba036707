import { success } from '@/core/schemas/results';
import {
  anything,
  defaultIfMissing,
  fallback,
  flag,
  type Infer,
  id,
  instant,
  listOf,
  objectOf,
  optional,
  text,
  textOrNumber,
} from '@/core/schemas/schema';

const appointmentSchema = objectOf({
  applink: optional(text),
  /** The date of the appointment. The app only uses this field for analytics. */
  apptdate: optional(instant),
  /** The date of the appointment if `apptdate` is missing. */
  queuedate: optional(instant),
  /** Identifies the patient's record at the doctor. */
  token: optional(id),
  /** The reminder's credential, with which the patient can move the appointment. */
  accesstoken: optional(text),
  apptid: optional(textOrNumber),
  clinicinfo: optional(objectOf({ clinicid: optional(textOrNumber) })),
  doctorinfo: optional(
    objectOf({ lastname: optional(text), usertag: optional(text), doctorid: optional(textOrNumber) }),
  ),
  patientinfo: optional(anything),
  message: optional(text),
});

export const statusResponseSchema = objectOf({
  result: success,
  /**
   * "pending" until the patient responds, then "confirmed", "rejected" or "rescheduled". Without a response, the status
   * becomes "expired".
   */
  confirmationstatus: text,
  extradata: fallback(appointmentSchema, {}),
});

const unverifiedRecordSchema = objectOf({
  token: id,
  doctor: objectOf({
    fullname: text,
    profileurl: optional(text),
    provider: optional(anything),
    hidesalutation: optional(flag),
    mainspecialty: optional(text),
  }),
  patient: objectOf({ fullname: text }),
});

export const unverifiedResponseSchema = objectOf({
  result: success,
  data: defaultIfMissing(listOf(unverifiedRecordSchema), []),
});

/** A patient record (a patient's data at one doctor) that isn't in the account yet. */
export type UnverifiedRecord = Infer<typeof unverifiedRecordSchema>;

/** A clinic's reminder of an appointment. */
export type Reminder = { confirmationstatus: string } & Infer<typeof appointmentSchema>;
