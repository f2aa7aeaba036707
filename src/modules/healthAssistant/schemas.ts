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

const successStatus = oneOf(1);

/** If the value is empty, the whole response is invalid, because the chat can't continue without the value. */
const notEmpty =
  <Value extends { length: number }>(schema: Schema<Value>): Schema<Value> =>
  (input) => {
    const value = schema(input);
    return value?.length ? value : undefined;
  };

export const recommendationSchema = objectOf({ specialty: text, reason: fallback(text, '') });

export const successResponseSchema = objectOf({ status: successStatus });
export const sessionResponseSchema = objectOf({ status: successStatus, sessionid: notEmpty(id) });
export const complaintResponseSchema = objectOf({
  status: successStatus,
  questions: notEmpty(listOf(objectOf({ question: fallback(text, ''), choices: fallback(listOf(text), []) }))),
});
export const answersResponseSchema = objectOf({ status: successStatus, summary: notEmpty(text) });
export const confirmationResponseSchema = objectOf({
  status: successStatus,
  recommendations: notEmpty(listOf(recommendationSchema)),
  intakesummary: optional(text),
});
export const assistantResponseSchema = objectOf({
  status: successStatus,
  response: objectOf({
    message: optional(text),
    notvalid: optional(anything),
    endsession: optional(anything),
    /**
     * The criteria for a search: `specialist` (a specialty), `location`, `hospitalname`, `hmo`, `appointmentdate` and
     * `appointmenttime`. The app ignores any others.
     */
    searcharguments: optional(dictionaryOf(text)),
  }),
});
