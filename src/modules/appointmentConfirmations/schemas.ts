import { success } from '@/core/schemas/results';
import {
  anything,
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
  withDefault,
} from '@/core/schemas/schema';

const reminded = objectOf({
  applink: optional(text),
  apptdate: optional(instant),
  /** Stands in where there is no `apptdate`. */
  queuedate: optional(instant),
  /** The appointment's patient record. */
  token: optional(id),
  /** The reminder's own credential. */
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
  /** "pending" until it is "confirmed", "rejected", "rescheduled" or "expired". With any other there is nothing to answer. */
  confirmationstatus: text,
  extradata: fallback(reminded, {}),
});

const unclaimed = objectOf({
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

export const unclaimedResponseSchema = objectOf({ result: success, data: withDefault(listOf(unclaimed), []) });

/** A clinic's record that a reminder is about and that the account hasn't claimed yet. */
export type UnclaimedRecord = Infer<typeof unclaimed>;

/** Where a reminder stands, and the appointment that it is about. */
export type ReminderStatus = { confirmationstatus: string } & Infer<typeof reminded>;
