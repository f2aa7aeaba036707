import {
  anything,
  dictionaryOf,
  fallback,
  id,
  listOf,
  objectOf,
  oneOf,
  optional,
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

export const recommendation = objectOf({ specialty: text, reason: fallback(text, '') });

export const doneResponseSchema = objectOf({ status });
export const sessionResponseSchema = objectOf({ status, sessionid: filled(id) });
export const complaintResponseSchema = objectOf({
  status,
  questions: filled(listOf(objectOf({ question: fallback(text, ''), choices: fallback(listOf(text), []) }))),
});
export const answersResponseSchema = objectOf({ status, summary: filled(text) });
export const confirmationResponseSchema = objectOf({
  status,
  recommendations: filled(listOf(recommendation)),
  intakesummary: optional(text),
});
export const assistantResponseSchema = objectOf({
  status,
  response: objectOf({
    message: optional(text),
    notvalid: optional(anything),
    endsession: optional(anything),
    searcharguments: optional(dictionaryOf(text)),
  }),
});
