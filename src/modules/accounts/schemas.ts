import { success } from '@/core/schemas/results';
import {
  anything,
  defaultIfMissing,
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
} from '@/core/schemas/schema';
import { isRecord } from '@/core/values';

/** The back end returns these fields when it sends a one-time code. */
const codeFields = {
  verifytoken: optional(id),
  mobileverifytoken: optional(id),
  emailverifytoken: optional(id),
  claimverifytoken: optional(id),
  partialnum: optional(id),
  partialemail: optional(text),
};
export const codeResponseSchema = objectOf({ result: number, ...codeFields });

/** If the back end rejects a sign-in or a registration, the response can contain a `status` instead of a `result`. */
const resultOrStatusFields = { result: optional(number), status: optional(number) };
export const loginResponseSchema = objectOf({ ...resultOrStatusFields, ...codeFields, accesstoken: optional(text) });
export const registerResponseSchema = objectOf({
  ...resultOrStatusFields,
  ...codeFields,
  hasboundapptconfirmation: optional(flag),
});

export const verifyResponseSchema = objectOf({ result: number, token: optional(id), accesstoken: optional(text) });

const tokenObjectSchema = objectOf({ token: id, verified: optional(strictFlag), accesstoken: optional(text) });

const detailsSchema = objectOf({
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
  tokens: defaultIfMissing(listOf(tokenObjectSchema), []),
});

/**
 * The details of a new account can lack the name and the patient records. If the mobile number is missing too, the
 * response is a rejection.
 */
export const detailsResponseSchema: typeof detailsSchema = (input) => {
  const hasDetails = isRecord(input) && (input.tokens || input.firstname || input.mobilenumber);
  return hasDetails ? detailsSchema(input) : undefined;
};

const unverifiedRecordSchema = objectOf({
  token: id,
  patient: optional(objectOf({ firstname: optional(text) })),
  doctor: optional(objectOf({ fullname: optional(text), mainspecialty: optional(text), profileurl: optional(text) })),
});
export const unverifiedResponseSchema = objectOf({
  result: success,
  tokens: defaultIfMissing(listOf(unverifiedRecordSchema), []),
});
