import { success } from '@/core/schemas/results';
import { fallback, type Infer, id, instant, number, objectOf, optional, text } from '@/core/schemas/schema';

import { surveyStatusCodes } from './constants';

/** The order or the consultation that the survey is about. */
const subjectFields = {
  feedbacktype: optional(text),
  orderid: optional(id),
  creationdate: optional(instant),
  orderdate: optional(instant),
  token: optional(id),
  queuedate: optional(instant),
};

export const survey = objectOf({
  ...subjectFields,
  status: optional(number),
  partnercode: optional(text),
  responsedate: optional(instant),
  response: optional(objectOf({ consultexperience: optional(number), orderrating: optional(number) })),
});

export const surveyResponseSchema = objectOf({ result: success, survey });
export const submitResponseSchema = objectOf({ result: success, surveyid: optional(id) });
/** The event with which the back end announces a new survey. */
export const surveyEventSchema = objectOf({
  ...subjectFields,
  _id: id,
  status: fallback(number, surveyStatusCodes.pending),
});

/** A survey about a consultation or an order. `response` contains the patient's ratings. */
export type Survey = Infer<typeof survey>;
export type SubmitResponse = Infer<typeof submitResponseSchema>;
