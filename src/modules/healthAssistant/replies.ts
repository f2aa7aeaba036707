/*
 * Declares the form that replies of the back end must have, one shape for each kind of reply.
 * Texts and lists without which the conversation would get stuck are wrapped in `filled`, while
 * less important parts are optional or have an empty fallback.
 */
import { anything, id, listOf, oneOf, optional, or, recordOf, type Shape, tableOf, text } from '@/core/replies/shapes';

const status = oneOf(1);

/** An empty text or list would leave the chat without a way on. */
const filled =
  <Value extends { length: number }>(shape: Shape<Value>): Shape<Value> =>
  (given) => {
    // `shape` gives undefined for a value that it rejects. An empty value ends up the same, so
    // callers handle one kind of failure.
    const value = shape(given);
    return value?.length ? value : undefined;
  };

export const recommendation = recordOf({ specialty: text, reason: or(text, '') });

export const doneReply = recordOf({ status });
export const sessionReply = recordOf({ status, sessionid: filled(id) });
export const complaintReply = recordOf({
  status,
  questions: filled(listOf(recordOf({ question: or(text, ''), choices: or(listOf(text), []) }))),
});
export const answersReply = recordOf({ status, summary: filled(text) });
export const confirmationReply = recordOf({
  status,
  recommendations: filled(listOf(recommendation)),
  intakesummary: optional(text),
});
export const assistantReply = recordOf({
  status,
  response: recordOf({
    message: optional(text),
    notvalid: optional(anything),
    endsession: optional(anything),
    searcharguments: optional(tableOf(text)),
  }),
});
