import {
  anything,
  flag,
  id,
  instant,
  listOf,
  number,
  optional,
  or,
  recordOf,
  type Shaped,
  tableOf,
  text,
} from '@/core/replies/shapes';

const question = recordOf({
  question_type: or(text, ''),
  question_label: or(text, ''),
  choices: or(listOf(recordOf({ choice_id: id, choice_label: or(text, '') })), []),
  child_nodes: or(listOf(recordOf({ target_question_id: id })), []),
});

const healthForm = recordOf({
  form_id: or(id, ''),
  name: or(text, ''),
  description: or(text, ''),
  root_question_id: or(id, ''),
  questions: or(tableOf(question), null),
  accept_incomplete: or(flag, true),
  version: or(number, 1),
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
  answers: optional(tableOf(recordOf({ answer_value: optional(anything), extra_data: optional(tableOf(anything)) }))),
});

export const formReply = recordOf({ data: healthForm });
export const responseReply = recordOf({ result: optional(number), data: healthResponse });
export const maybeResponseReply = recordOf({ data: optional(healthResponse) });
export const submittedReply = recordOf({
  result: optional(number),
  data: optional(recordOf({ status: optional(text) })),
});

export type HealthQuestion = Shaped<typeof question>;
export type HealthForm = Shaped<typeof healthForm>;
export type HealthResponse = Shaped<typeof healthResponse>;
