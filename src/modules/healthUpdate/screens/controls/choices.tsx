import { type ComponentProps, type ReactNode, useContext, useMemo } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

import { useContextValue } from '@/core/contextStore';
import { identity } from '@/modules/forms/fieldKit/comparisons';
import { FormActionsContext, FormContextProvider } from '@/modules/forms/fieldKit/contexts';
import { FieldCheckboxMultiple } from '@/modules/forms/fieldKit/FieldCheckbox';
import { FieldRadioGroup, RadioItem } from '@/modules/forms/fieldKit/FieldRadioGroup';
import { FieldLabelContext } from '@/modules/forms/fieldKit/FormField';
import type { FieldPatch, FieldStates } from '@/modules/forms/fieldKit/types';
import type { HealthQuestion } from '@/modules/healthRecords/healthUpdate/schemas';

import type { SelectedChoice } from '../../answers/answerFormats';
import { useHealthForm, useQuestionnaire, useUpdateAnswerOnMount } from '../../answers/useHealthForm';
import { Heading, type HeadingProps } from './layout';

export type Choices = HealthQuestion['choices'];
type FieldProps<Value> = { title: string; value: Value | null | undefined; onChange: (value: Value) => void };

const singleFieldName = 'answer';

/**
 * `FieldRadioGroup` and `FieldCheckboxMultiple` only work inside a form. This is a form for one such field, which must
 * have the name `singleFieldName`.
 */
function SingleFieldForm<Value>({ title, value, onChange, children }: FieldProps<Value> & { children: ReactNode }) {
  const formData = useMemo((): FieldStates => ({ [singleFieldName]: { value } }), [value]);
  const formContext = useContextValue(formData);
  const defaultActions = useContext(FormActionsContext);
  const setFormField = (_fieldName: string, patch: FieldPatch) => {
    // As in React's `setState`, the patch can be a function of the current state.
    const currentField = { value };
    const changedField = typeof patch === 'function' ? patch(currentField) : patch;
    // The field only changes its `value`, and no other properties.
    onChange(changedField?.value);
  };
  // `FormContextProvider` requires all actions of a form, but the field only calls `setFormField`.
  const formActions = { ...defaultActions, setFormField };
  return (
    <FormContextProvider formContext={formContext} formActions={formActions}>
      <FieldLabelContext value={{ title }}>{children}</FieldLabelContext>
    </FormContextProvider>
  );
}

type ChoiceOptions = {
  getChoiceProps?: (choiceID: string) => Partial<ComponentProps<typeof RadioItem>> | undefined;
  style?: StyleProp<ViewStyle>;
};

/** Pressing the selected choice again changes the value to null. */
export function Radios({
  choices,
  getChoiceProps,
  style,
  ...fieldProps
}: FieldProps<string | null> & ChoiceOptions & { choices: Choices }) {
  const { disabled } = useQuestionnaire();
  return (
    <SingleFieldForm {...fieldProps}>
      <FieldRadioGroup fieldName={singleFieldName} comparisonLogic={identity} style={style}>
        {choices.map(({ choice_id, choice_label }) => (
          <RadioItem
            key={choice_id}
            item={choice_id}
            label={choice_label}
            disabled={disabled}
            {...getChoiceProps?.(choice_id)}
          />
        ))}
      </FieldRadioGroup>
    </SingleFieldForm>
  );
}

type RadioQuestionProps = HeadingProps & Pick<ChoiceOptions, 'getChoiceProps'> & { questionID: string };

/** Shows the choices of the fetched form. If the form doesn't contain the question, only the heading appears. */
export function RadioQuestion({ questionID, getChoiceProps, ...headingProps }: RadioQuestionProps) {
  const { choices, answer, setAnswer } = useHealthForm(questionID);
  return (
    <>
      <Heading {...headingProps} />
      <Radios
        title={headingProps.title}
        choices={choices}
        value={answer}
        onChange={setAnswer}
        getChoiceProps={getChoiceProps}
      />
    </>
  );
}

export const isChoiceSelected = (selectedChoices: SelectedChoice[] | null | undefined, choiceID: string) =>
  !!selectedChoices?.some(({ id }) => id === choiceID);

type CheckboxQuestionProps = HeadingProps & {
  questionID: string;
  noneID?: string;
  /** By default, shows the choices of the fetched form. */
  choices?: Choices;
  onChange?: (selectedChoices: SelectedChoice[]) => void;
};

export function CheckboxQuestion({ questionID, noneID, choices, onChange, ...headingProps }: CheckboxQuestionProps) {
  const question = useHealthForm<SelectedChoice[]>(questionID);
  const handleChange = (selectedChoices: SelectedChoice[]) => {
    // Selecting "None" deselects all other choices. Selecting another choice deselects "None".
    const isNoneLatest = !!noneID && selectedChoices.at(-1)?.id === noneID;
    const newAnswer = isNoneLatest ? [{ id: noneID }] : selectedChoices.filter(({ id }) => id !== noneID);
    question.setAnswer(newAnswer);
    onChange?.(newAnswer);
  };
  // A saved answer can contain "None" and other choices. `handleChange` keeps what was selected last.
  useUpdateAnswerOnMount(() => {
    if (noneID && question.answer && isChoiceSelected(question.answer, noneID)) handleChange(question.answer);
  });
  const options = (choices ?? question.choices).map(({ choice_id, choice_label }) => ({
    id: choice_id,
    checkboxLabel: choice_label,
  }));
  return (
    <>
      <Heading {...headingProps} />
      <SingleFieldForm title={headingProps.title} value={question.answer} onChange={handleChange}>
        <FieldCheckboxMultiple fieldName={singleFieldName} options={options} disabled={question.disabled} />
      </SingleFieldForm>
    </>
  );
}
