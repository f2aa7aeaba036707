import {
  anything,
  dictionaryOf,
  fallback,
  id,
  listOf,
  oneOf,
  optional,
  recordOf,
  type Schema,
  text,
} from '@/core/schemas/schema';

const status = oneOf(1);

/** An empty text or list would leave the chat without a way on. */
const filled =
  <Value extends { length: number }>(shape: Schema<Value>): Schema<Value> =>
  (given) => {
    const value = shape(given);
    return value?.length ? value : undefined;
  };

export const recommendation = recordOf({ specialty: text, reason: fallback(text, '') });

export const doneReply = recordOf({ status });
export const sessionReply = recordOf({ status, sessionid: filled(id) });
export const complaintReply = recordOf({
  status,
  questions: filled(listOf(recordOf({ question: fallback(text, ''), choices: fallback(listOf(text), []) }))),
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
    searcharguments: optional(dictionaryOf(text)),
  }),
});
