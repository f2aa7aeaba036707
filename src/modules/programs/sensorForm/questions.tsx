import { Text } from '@/components/text/StyledText';
import type { RadioListItem } from '@/modules/forms/items/radio';
import type { TextItem } from '@/modules/forms/items/text';
import type { ItemDefinition } from '@/modules/forms/useFormItems';

import type { AnsweredQuestion, Question } from '../types';

/** If a choice has at least this number of characters, the choices are shown in a column instead of a row. */
const minLongChoiceLength = 20;

/** Whether the patient types the answer. All other questions have radio buttons. */
const isTextQuestion = ({ question_type }: Question) =>
  question_type === 'number_text' || question_type === 'free_text';

export const getQuestionItemId = (questionIndex: number) => `question__${questionIndex}` as const;

export type QuestionItems = Record<ReturnType<typeof getQuestionItemId>, TextItem | RadioListItem>;

const createOptions = ({ choices }: Question) =>
  choices.map((choice) => ({ ...choice, id: choice.answer_number, value: choice.answer }));

export function createQuestionItem(question: Question, questionIndex: number): ItemDefinition<QuestionItems> {
  const { question: questionText, choices } = question;
  const commonFields = {
    id: getQuestionItemId(questionIndex),
    label: <Text xClass="Title3">{questionText}</Text>,
  };
  if (isTextQuestion(question)) {
    const keyboardType = question.question_type === 'number_text' ? 'numeric' : undefined;
    return { ...commonFields, type: 'text', fieldProps: { keyboardType, 'aria-label': questionText } };
  }
  const hasLongChoice = choices.some(({ answer: choiceText }) => choiceText.length >= minLongChoiceLength);
  return {
    ...commonFields,
    type: 'radio',
    options: createOptions(question),
    direction: hasLongChoice ? 'column' : 'row',
  };
}

/**
 * Adds the patient's answer to the question. The back end requires a choice, so a typed answer is sent with the first
 * choice.
 */
export function answerFix(question: Question, value?: string | number | null): AnsweredQuestion {
  const answer = isTextQuestion(question)
    ? { remarks: String(value ?? '') }
    : createOptions(question).find(({ id }) => id === value);
  return { ...question, chosen_answer: { ...question.choices[0], ...answer } };
}
