import {
  anything,
  dictionaryOf,
  fallback,
  flag,
  type Infer,
  id,
  instant,
  listOf,
  number,
  objectOf,
  optional,
  text,
} from '@/core/schemas/schema';

const question = objectOf({
  question_type: fallback(text, ''),
  question_label: fallback(text, ''),
  choices: fallback(listOf(objectOf({ choice_id: id, choice_label: fallback(text, '') })), []),
  child_nodes: fallback(listOf(objectOf({ target_question_id: id })), []),
});

const healthForm = objectOf({
  form_id: fallback(id, ''),
  name: fallback(text, ''),
  description: fallback(text, ''),
  root_question_id: fallback(id, ''),
  questions: fallback(dictionaryOf(question), null),
  accept_incomplete: fallback(flag, true),
  version: fallback(number, 1),
});

export const healthResponse = objectOf({
  responseid: id,
  token: optional(id),
  status: optional(text),
  pqeid: optional(id),
  version: optional(number),
  agegroup: optional(id),
  months: optional(number),
  datecreated: optional(instant),
  dateupdated: optional(instant),
  expirydate: optional(instant),
  answers: optional(
    dictionaryOf(objectOf({ answer_value: optional(anything), extra_data: optional(dictionaryOf(anything)) })),
  ),
});

export const formResponseSchema = objectOf({ data: healthForm });
export const responseResponseSchema = objectOf({ result: optional(number), data: healthResponse });
export const maybeResponseResponseSchema = objectOf({ data: optional(healthResponse) });
export const submittedResponseSchema = objectOf({
  result: optional(number),
  data: optional(objectOf({ status: optional(text) })),
});

export type HealthQuestion = Infer<typeof question>;
export type HealthForm = Infer<typeof healthForm>;
export type HealthResponse = Infer<typeof healthResponse>;
