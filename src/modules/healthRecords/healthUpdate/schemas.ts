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
  optional,
  recordOf,
  text,
} from '@/core/schemas/schema';

const question = recordOf({
  question_type: fallback(text, ''),
  question_label: fallback(text, ''),
  choices: fallback(listOf(recordOf({ choice_id: id, choice_label: fallback(text, '') })), []),
  child_nodes: fallback(listOf(recordOf({ target_question_id: id })), []),
});

const healthForm = recordOf({
  form_id: fallback(id, ''),
  name: fallback(text, ''),
  description: fallback(text, ''),
  root_question_id: fallback(id, ''),
  questions: fallback(dictionaryOf(question), null),
  accept_incomplete: fallback(flag, true),
  version: fallback(number, 1),
});

export const healthResponse = recordOf({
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
    dictionaryOf(recordOf({ answer_value: optional(anything), extra_data: optional(dictionaryOf(anything)) })),
  ),
});

export const formReply = recordOf({ data: healthForm });
export const responseReply = recordOf({ result: optional(number), data: healthResponse });
export const maybeResponseReply = recordOf({ data: optional(healthResponse) });
export const submittedReply = recordOf({
  result: optional(number),
  data: optional(recordOf({ status: optional(text) })),
});

export type HealthQuestion = Infer<typeof question>;
export type HealthForm = Infer<typeof healthForm>;
export type HealthResponse = Infer<typeof healthResponse>;
