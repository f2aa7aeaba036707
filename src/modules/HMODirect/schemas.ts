import {
  anything,
  defaultIfMissing,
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
  text,
} from '@/core/schemas/schema';
import { scheduleEntrySchema } from '@/modules/queueTokens/schemas';

/** `result` is 1 if a code was sent, -1 if the member ID is unknown, and -2 if the patient has to try again later. */
export const codeRequestResponseSchema = objectOf({ result: optional(number), verifytoken: optional(id) });

export const bookResponseSchema = objectOf({ result: number, requesttoken: optional(id) });

export const queueStatusSchema = objectOf({
  result: optional(number),
  /** The number of patients ahead in the queue. */
  numpatients: optional(number),
  /** "Pending" until a doctor takes the request. After that, the status of the appointment. */
  status: optional(text),
});
export type QueueStatus = Infer<typeof queueStatusSchema>;

export const partnerDoctorSchema = objectOf({
  usertag: id,
  name: fallback(text, ''),
  available: fallback(flag, false),
  schedule: optional(listOf(scheduleEntrySchema)),
  image: optional(text),
});

const memberDetailsSchema = objectOf({
  firstname: optional(text),
  middlename: optional(text),
  lastname: optional(text),
  birthdate: optional(instant),
  /** 1 for female. */
  gender: optional(number),
});
export type MemberDetails = Infer<typeof memberDetailsSchema>;

export const memberSchema = objectOf({ memberid: id, details: optional(memberDetailsSchema) });
export type Member = Infer<typeof memberSchema>;

const successFields = { result: oneOf(1) };
export const cancelResponseSchema = objectOf(successFields);
export const doctorsResponseSchema = objectOf({
  ...successFields,
  doctors: defaultIfMissing(listOf(partnerDoctorSchema), []),
});
export const scheduleResponseSchema = objectOf({ ...successFields, data: optional(anything) });
export const membersResponseSchema = objectOf({
  ...successFields,
  members: defaultIfMissing(listOf(memberSchema), []),
});
export const unbindResponseSchema = objectOf({ result: optional(number) });
