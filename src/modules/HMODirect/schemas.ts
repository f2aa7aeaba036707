import {
  anything,
  fallback,
  flag,
  type Infer,
  id,
  instant,
  listOf,
  number,
  oneOf,
  optional,
  recordOf,
  text,
  withDefault,
} from '@/core/schemas/schema';
import { scheduleEntry } from '@/modules/queueTokens/schemas';

/** 1: a code is on its way; -1: no such member; -2: not now. */
export const codeRequestReply = recordOf({ result: optional(number), verifytoken: optional(id) });

export const bookReply = recordOf({ result: number, requesttoken: optional(id) });

export const queueStatus = recordOf({
  /** -1: there is no such request. */
  result: optional(number),
  /** How many are before the member. */
  numpatients: optional(number),
  /** "Pending" in the queue, and from then on how the visit stands. */
  status: optional(text),
});
export type QueueStatus = Infer<typeof queueStatus>;

export const partnerDoctor = recordOf({
  usertag: id,
  name: fallback(text, ''),
  available: fallback(flag, false),
  schedule: optional(listOf(scheduleEntry)),
  image: optional(text),
});

const memberDetails = recordOf({
  firstname: optional(text),
  middlename: optional(text),
  lastname: optional(text),
  birthdate: optional(instant),
  /** 1 is female. */
  gender: optional(number),
});
export type MemberDetails = Infer<typeof memberDetails>;

export const member = recordOf({ memberid: id, details: optional(memberDetails) });
export type Member = Infer<typeof member>;

const done = { result: oneOf(1) };
export const cancelReply = recordOf(done);
export const doctorsReply = recordOf({ ...done, doctors: withDefault(listOf(partnerDoctor), []) });
export const scheduleReply = recordOf({ ...done, data: optional(anything) });
export const membersReply = recordOf({ ...done, members: withDefault(listOf(member), []) });
export const unbindReply = recordOf({ result: optional(number) });
