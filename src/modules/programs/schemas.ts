import { anything, fallback, id, listOf, number, optional, recordOf, text, textOrNumber } from '@/core/schemas/schema';

export const question = recordOf({
  question: text,
  question_type: optional(text),
  question_number: optional(textOrNumber),
  choices: fallback(listOf(recordOf({ answer_number: textOrNumber, answer: fallback(id, '') })), []),
});

export const questionnaireReply = recordOf({
  data: recordOf({ _id: id, session_id: optional(textOrNumber), questions: listOf(question) }),
});

export const answerReply = recordOf({ data: anything });

export const programReply = recordOf({
  result: optional(number),
  response: optional(recordOf({ redirect_url: optional(text) })),
});
