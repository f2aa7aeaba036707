import { Text } from '@/components/text/StyledText';
import type { RadioListItem } from '@/modules/forms/items/radio';
import type { TextItem } from '@/modules/forms/items/text';
import type { ItemDefinition } from '@/modules/forms/useFormItems';

import type { Answer, Question } from '../types';

const isTyped = ({ question_type: type }: Question) => type === 'number_text' || type === 'free_text';

export const fieldNameAt = (place: number) => `question__${place}` as const;

export type QuestionItems = Record<ReturnType<typeof fieldNameAt>, TextItem | RadioListItem>;

const optionsOf = ({ choices }: Question) =>
  choices.map((choice) => ({ ...choice, id: choice.answer_number, value: choice.answer }));

export function questionField(question: Question, place: number): ItemDefinition<QuestionItems> {
  const field = { id: fieldNameAt(place), label: <Text xClass="Title3">{question.question}</Text> };
  if (isTyped(question)) {
    const keyboardType = question.question_type === 'number_text' ? 'numeric' : undefined;
    return { ...field, type: 'text', fieldProps: { keyboardType, 'aria-label': question.question } };
  }
  return {
    ...field,
    type: 'radio',
    options: optionsOf(question),
    direction: question.choices.some(({ answer }) => answer.length >= 20) ? 'column' : 'row',
  };
}

/** The back end expects a typed answer among the fields of the first choice. */
export function answerFix(question: Question, given?: string | number | null): Answer {
  const answer = isTyped(question)
    ? { remarks: String(given ?? '') }
    : optionsOf(question).find(({ id }) => id === given);
  return { ...question, chosen_answer: { ...question.choices[0], ...answer } };
}
