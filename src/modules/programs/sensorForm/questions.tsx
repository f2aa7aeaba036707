import { Text } from '@/components/text/StyledText';
import type { FormItem } from '@/modules/forms/types';

import type { Answer, Question } from '../types';

const isTyped = ({ question_type: type }: Question) => type === 'number_text' || type === 'free_text';

export const fieldNameAt = (place: number) => `question__${place}`;

export function questionField(question: Question, place: number): FormItem {
  const field = { id: fieldNameAt(place), label: <Text xClass="Title3">{question.question}</Text> };
  if (isTyped(question)) {
    const keyboardType = question.question_type === 'number_text' ? 'numeric' : undefined;
    return { ...field, type: 'text', fieldProps: { keyboardType, 'aria-label': question.question } };
  }
  return {
    ...field,
    type: 'radio',
    options: question.choices.map((choice) => ({ ...choice, id: choice.answer_number, value: choice.answer })),
    direction: question.choices.some(({ answer }) => answer.length >= 20) ? 'column' : 'row',
  };
}

/** The back end expects a typed answer among the fields of the first choice. */
export const answerFix = (question: Question, given?: FormItem): Answer => ({
  ...question,
  chosen_answer: { ...question.choices[0], ...(isTyped(question) ? { remarks: given?.value } : given?.value) },
});
