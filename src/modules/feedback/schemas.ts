import { success } from '@/core/schemas/results';
import { fallback, type Infer, id, instant, number, objectOf, optional, text } from '@/core/schemas/schema';

import { surveyStatusCodes } from './constants';

const subject = {
  feedbacktype: optional(text),
  orderid: optional(id),
  creationdate: optional(instant),
  orderdate: optional(instant),
  token: optional(id),
  queuedate: optional(instant),
};

export const survey = objectOf({
  ...subject,
  status: optional(number),
  partnercode: optional(text),
  responsedate: optional(instant),
  response: optional(objectOf({ consultexperience: optional(number), orderrating: optional(number) })),
});

export const surveyResponseSchema = objectOf({ result: success, survey });
export const answerResponseSchema = objectOf({ result: success, surveyid: optional(id) });
export const surveyEvent = objectOf({ ...subject, _id: id, status: fallback(number, surveyStatusCodes.pending) });

/** The back end's question after a consultation or an order, with the answers once they are given. */
export type Survey = Infer<typeof survey>;
export type AnswerResponse = Infer<typeof answerResponseSchema>;
