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

const questionSchema = objectOf({
  question_type: fallback(text, ''),
  question_label: fallback(text, ''),
  choices: fallback(listOf(objectOf({ choice_id: id, choice_label: fallback(text, '') })), []),
  child_nodes: fallback(listOf(objectOf({ target_question_id: id })), []),
});

const healthFormSchema = objectOf({
  form_id: fallback(id, ''),
  name: fallback(text, ''),
  description: fallback(text, ''),
  root_question_id: fallback(id, ''),
  questions: fallback(dictionaryOf(questionSchema), null),
  accept_incomplete: fallback(flag, true),
  version: fallback(number, 1),
});

/** A "health response" contains the parents' answers to one questionnaire. */
export const healthResponseSchema = objectOf({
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

export const formResponseSchema = objectOf({ data: healthFormSchema });
export const answersResponseSchema = objectOf({ result: optional(number), data: healthResponseSchema });
/** `data` is missing if there is no questionnaire for the appointment. */
export const appointmentAnswersResponseSchema = objectOf({ data: optional(healthResponseSchema) });
export const submitResponseSchema = objectOf({
  result: optional(number),
  data: optional(objectOf({ status: optional(text) })),
});

export type HealthQuestion = Infer<typeof questionSchema>;
export type HealthForm = Infer<typeof healthFormSchema>;
export type FetchedQuestionnaire = Infer<typeof healthResponseSchema>;
