import {
  anything,
  flag,
  id,
  ifMissing,
  instant,
  listOf,
  number,
  oneOf,
  optional,
  or,
  recordOf,
  type Shaped,
  text,
} from '@/core/replies/shapes';
import { scheduleEntry } from '@/modules/queueTokens/replies';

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
export type QueueStatus = Shaped<typeof queueStatus>;

export const partnerDoctor = recordOf({
  usertag: id,
  name: or(text, ''),
  available: or(flag, false),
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
export type MemberDetails = Shaped<typeof memberDetails>;

export const member = recordOf({ memberid: id, details: optional(memberDetails) });
export type Member = Shaped<typeof member>;

const done = { result: oneOf(1) };
export const cancelReply = recordOf(done);
export const doctorsReply = recordOf({ ...done, doctors: ifMissing(listOf(partnerDoctor), []) });
export const scheduleReply = recordOf({ ...done, data: optional(anything) });
export const membersReply = recordOf({ ...done, members: ifMissing(listOf(member), []) });
export const unbindReply = recordOf({ result: optional(number) });
