import { success } from '@/core/requests/results';
import { id, instant, number, optional, recordOf, type Shaped, text } from '@/core/requests/shapes';

const survey = recordOf({
  feedbacktype: optional(text),
  status: optional(number),
  orderid: optional(id),
  partnercode: optional(text),
  creationdate: optional(instant),
  orderdate: optional(instant),
  token: optional(id),
  queuedate: optional(instant),
  responsedate: optional(instant),
  response: optional(recordOf({ consultexperience: optional(number), orderrating: optional(number) })),
});

export const surveyReply = recordOf({ result: success, survey });

/** The back end's question after a consultation or an order, with the answers once they are given. */
export type Survey = Shaped<typeof survey>;
