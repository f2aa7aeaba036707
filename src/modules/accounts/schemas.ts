import { success } from '@/core/schemas/results';
import {
  anything,
  dictionaryOf,
  fallback,
  flag,
  id,
  instant,
  listOf,
  number,
  optional,
  recordOf,
  strictFlag,
  text,
  withDefault,
} from '@/core/schemas/schema';
import { isRecord } from '@/core/values';

/** The reply to a request that sends a code. */
const codeFields = {
  verifytoken: optional(id),
  mobileverifytoken: optional(id),
  emailverifytoken: optional(id),
  claimverifytoken: optional(id),
  partialnum: optional(id),
  partialemail: optional(text),
};
export const codeReply = recordOf({ result: number, ...codeFields });

/** Sign-in and registration may be refused with a status of their own in place of a result. */
const maybeRefused = { result: optional(number), status: optional(number) };
export const loginReply = recordOf({ ...maybeRefused, ...codeFields, accesstoken: optional(text) });
export const registerReply = recordOf({ ...maybeRefused, ...codeFields, hasboundapptconfirmation: optional(flag) });

export const verifyReply = recordOf({ result: number, token: optional(id), accesstoken: optional(text) });

const tokenObject = recordOf({ token: id, verified: optional(strictFlag), accesstoken: optional(text) });

const details = recordOf({
  firstname: optional(text),
  middlename: optional(text),
  lastname: optional(text),
  gender: optional(number),
  birthdate: optional(instant),
  mobilenumber: optional(text),
  email: optional(text),
  lastbookingdetails: optional(dictionaryOf(recordOf({ hmo: optional(text) }))),
  partnerhmo: optional(dictionaryOf(listOf(id))),
  blockbooking: fallback(listOf(text), []),
  address: optional(anything),
  tokens: withDefault(listOf(tokenObject), []),
});

/** A new account may come without the list of its records, and without a name. A refusal has none of these. */
export const detailsReply: typeof details = (given) =>
  isRecord(given) && (given.tokens || given.firstname || given.mobilenumber) ? details(given) : undefined;

const unverified = recordOf({
  token: id,
  patient: optional(recordOf({ firstname: optional(text) })),
  doctor: optional(recordOf({ fullname: optional(text), mainspecialty: optional(text), profileurl: optional(text) })),
});
export const unverifiedReply = recordOf({ result: success, tokens: withDefault(listOf(unverified), []) });
