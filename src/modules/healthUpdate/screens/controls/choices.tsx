import { type ComponentProps, type ReactNode, useContext, useMemo } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

import { useContextValue } from '@/core/contextStore';
import { identity } from '@/modules/forms/fieldKit/comparisons';
import { FormActionsContext, FormContextProvider } from '@/modules/forms/fieldKit/contexts';
import { FieldCheckboxMultiple } from '@/modules/forms/fieldKit/FieldCheckbox';
import { FieldRadioGroup, RadioItem } from '@/modules/forms/fieldKit/FieldRadioGroup';
import { FrameContext } from '@/modules/forms/fieldKit/FormField';
import type { FieldPatch, FormData } from '@/modules/forms/fieldKit/types';
import type { HealthQuestion } from '@/modules/healthRecords/healthUpdate/schemas';

import { useHealthForm, useQuestionnaire, useWhenShown } from '../../answers/useHealthForm';
import type { Ticked } from '../../answers/wire';
import { Heading, type HeadingProps } from './layout';

export type Choices = HealthQuestion['choices'];
type Held<Value> = { title: string; value: Value | null | undefined; onChange: (value: Value) => void };

const fieldName = 'answer';

/** Lets a control of the form kit show and change a value that is held elsewhere. */
function AsField<Value>({ title, value, onChange, children }: Held<Value> & { children: ReactNode }) {
  const formContext = useContextValue(useMemo((): FormData => ({ [fieldName]: { value } }), [value]));
  const actions = useContext(FormActionsContext);
  const setFormField = (_: string, patch: FieldPatch) =>
    onChange((typeof patch === 'function' ? patch({ value }) : patch)?.value);
  return (
    <FormContextProvider formContext={formContext} formActions={{ ...actions, setFormField }}>
      <FrameContext value={{ title }}>{children}</FrameContext>
    </FormContextProvider>
  );
}

type Looks = {
  /** What is special about the row of a choice. */
  rowOf?: (choiceID: string) => Partial<ComponentProps<typeof RadioItem>> | undefined;
  style?: StyleProp<ViewStyle>;
};

/** One of several. A second press takes it back and gives null. */
export function Radios({ choices, rowOf, style, ...held }: Held<string | null> & Looks & { choices: Choices }) {
  const { disabled } = useQuestionnaire();
  return (
    <AsField {...held}>
      <FieldRadioGroup fieldName={fieldName} comparisonLogic={identity} style={style}>
        {choices.map(({ choice_id: id, choice_label }) => (
          <RadioItem key={id} item={id} label={choice_label} disabled={disabled} {...rowOf?.(id)} />
        ))}
      </FieldRadioGroup>
    </AsField>
  );
}

export function RadioQuestion({ questionID, rowOf, ...heading }: HeadingProps & Looks & { questionID: string }) {
  const { choices, answer, setAnswer } = useHealthForm(questionID);
  return (
    <>
      <Heading {...heading} />
      <Radios title={heading.title} choices={choices} value={answer} onChange={setAnswer} rowOf={rowOf} />
    </>
  );
}

export const isTicked = (ticked: Ticked[] | null | undefined, ...ids: string[]) =>
  !!ticked?.some(({ id }) => ids.includes(id));

/** "None" excludes the others, and the latest tick wins. */
const settle = (ticked: Ticked[], noneID?: string) =>
  noneID && ticked.at(-1)?.id === noneID ? [{ id: noneID }] : ticked.filter(({ id }) => id !== noneID);

type ChecklistProps = HeadingProps & {
  questionID: string;
  noneID?: string;
  /** In place of the form's own. */
  choices?: Choices;
  onChange?: (ticked: Ticked[]) => void;
};

export function CheckboxQuestion({ questionID, noneID, choices, onChange, ...heading }: ChecklistProps) {
  const question = useHealthForm<Ticked[]>(questionID);
  const change = (ticked: Ticked[]) => {
    question.setAnswer(settle(ticked, noneID));
    onChange?.(ticked);
  };
  useWhenShown(() => {
    if (noneID && question.answer && isTicked(question.answer, noneID)) change(question.answer);
  });
  const options = (choices ?? question.choices).map(({ choice_id, choice_label }) => ({
    id: choice_id,
    checkboxLabel: choice_label,
  }));
  return (
    <>
      <Heading {...heading} />
      <AsField title={heading.title} value={question.answer} onChange={change}>
        <FieldCheckboxMultiple fieldName={fieldName} options={options} disabled={question.disabled} />
      </AsField>
    </>
  );
}
