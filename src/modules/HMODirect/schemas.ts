import {
  anything,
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
  withDefault,
} from '@/core/schemas/schema';
import { scheduleEntrySchema } from '@/modules/queueTokens/schemas';

/** 1: a code is on its way; -1: no such member; -2: not now. */
export const codeRequestResponseSchema = objectOf({ result: optional(number), verifytoken: optional(id) });

export const bookResponseSchema = objectOf({ result: number, requesttoken: optional(id) });

export const queueStatusSchema = objectOf({
  /** -1: there is no such request. */
  result: optional(number),
  /** How many are before the member. */
  numpatients: optional(number),
  /** "Pending" in the queue, and from then on how the visit stands. */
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

const memberDetails = objectOf({
  firstname: optional(text),
  middlename: optional(text),
  lastname: optional(text),
  birthdate: optional(instant),
  /** 1 is female. */
  gender: optional(number),
});
export type MemberDetails = Infer<typeof memberDetails>;

export const memberSchema = objectOf({ memberid: id, details: optional(memberDetails) });
export type Member = Infer<typeof memberSchema>;

const done = { result: oneOf(1) };
export const cancelResponseSchema = objectOf(done);
export const doctorsResponseSchema = objectOf({ ...done, doctors: withDefault(listOf(partnerDoctorSchema), []) });
export const scheduleResponseSchema = objectOf({ ...done, data: optional(anything) });
export const membersResponseSchema = objectOf({ ...done, members: withDefault(listOf(memberSchema), []) });
export const unbindResponseSchema = objectOf({ result: optional(number) });
