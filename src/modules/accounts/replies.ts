import { success } from '@/core/requests/results';
import { anything, flag, listOf, number, optional, or, recordOf, tableOf, text } from '@/core/requests/shapes';

/** The reply to a request that sends a code. */
const codeFields = {
  verifytoken: optional(text),
  mobileverifytoken: optional(text),
  emailverifytoken: optional(text),
  claimverifytoken: optional(text),
  partialnum: optional(text),
  partialemail: optional(text),
};
export const codeReply = recordOf({ result: number, ...codeFields });

/** Sign-in and registration may be refused with a status of their own in place of a result. */
const maybeRefused = { result: optional(number), status: optional(number) };
export const loginReply = recordOf({ ...maybeRefused, ...codeFields, accesstoken: optional(text) });
export const registerReply = recordOf({ ...maybeRefused, ...codeFields, hasboundapptconfirmation: optional(flag) });

export const validatedReply = recordOf({ token: text });
export const verifyReply = recordOf({ result: number, token: optional(text), accesstoken: optional(text) });

const tokenObject = recordOf({ token: text, verified: optional(flag), accesstoken: optional(text) });

export const detailsReply = recordOf({
  firstname: optional(text),
  middlename: optional(text),
  lastname: optional(text),
  gender: optional(number),
  birthdate: optional(text),
  mobilenumber: optional(text),
  email: optional(text),
  lastbookingdetails: optional(tableOf(recordOf({ hmo: optional(text) }))),
  partnerhmo: optional(tableOf(listOf(text))),
  blockbooking: or(listOf(text), []),
  tokens: or(listOf(tokenObject), []),
  address: optional(anything),
});

const unverified = recordOf({
  token: text,
  patient: optional(recordOf({ firstname: optional(text) })),
  doctor: optional(recordOf({ fullname: optional(text), mainspecialty: optional(text), profileurl: optional(text) })),
});
export const unverifiedReply = recordOf({ result: success, tokens: listOf(unverified) });
