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
  objectOf,
  optional,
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
export const codeResponseSchema = objectOf({ result: number, ...codeFields });

/** Sign-in and registration may be refused with a status of their own in place of a result. */
const maybeRefused = { result: optional(number), status: optional(number) };
export const loginResponseSchema = objectOf({ ...maybeRefused, ...codeFields, accesstoken: optional(text) });
export const registerResponseSchema = objectOf({
  ...maybeRefused,
  ...codeFields,
  hasboundapptconfirmation: optional(flag),
});

export const verifyResponseSchema = objectOf({ result: number, token: optional(id), accesstoken: optional(text) });

const tokenObject = objectOf({ token: id, verified: optional(strictFlag), accesstoken: optional(text) });

const details = objectOf({
  firstname: optional(text),
  middlename: optional(text),
  lastname: optional(text),
  gender: optional(number),
  birthdate: optional(instant),
  mobilenumber: optional(text),
  email: optional(text),
  lastbookingdetails: optional(dictionaryOf(objectOf({ hmo: optional(text) }))),
  partnerhmo: optional(dictionaryOf(listOf(id))),
  blockbooking: fallback(listOf(text), []),
  address: optional(anything),
  tokens: withDefault(listOf(tokenObject), []),
});

/** A new account may come without the list of its records, and without a name. A refusal has none of these. */
export const detailsResponseSchema: typeof details = (given) =>
  isRecord(given) && (given.tokens || given.firstname || given.mobilenumber) ? details(given) : undefined;

const unverified = objectOf({
  token: id,
  patient: optional(objectOf({ firstname: optional(text) })),
  doctor: optional(objectOf({ fullname: optional(text), mainspecialty: optional(text), profileurl: optional(text) })),
});
export const unverifiedResponseSchema = objectOf({ result: success, tokens: withDefault(listOf(unverified), []) });
