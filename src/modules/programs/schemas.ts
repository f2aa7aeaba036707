/*
 * Describes the questionnaire and programme responses that service.ts parses. types.ts infers
 * `Question` from `questionSchema`, so a field changed here also changes that type.
 */
import { anything, fallback, id, listOf, number, objectOf, optional, text, textOrNumber } from '@/core/schemas/schema';

const choiceSchema = objectOf({ answer_number: textOrNumber, answer: fallback(id, '') });

/**
 * `choices` falls back to an empty list, so questions.tsx can map it without a check.
 */
export const questionSchema = objectOf({
  question: text,
  question_type: optional(text),
  question_number: optional(textOrNumber),
  choices: fallback(listOf(choiceSchema), []),
});

export const questionnaireResponseSchema = objectOf({
  data: objectOf({ _id: id, session_id: optional(textOrNumber), questions: listOf(questionSchema) }),
});

export const answerResponseSchema = objectOf({ data: anything });

export const programResponseSchema = objectOf({
  result: optional(number),
  response: optional(objectOf({ redirect_url: optional(text) })),
});
