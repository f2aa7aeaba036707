import type { ReactNode } from 'react';

import { Headings } from '@/components/text/Headings';
import type { CustomItem } from '@/modules/forms/items/custom';
import { type TextItem, validateText } from '@/modules/forms/items/text';
import type { FormItem, FormItems, ItemProps } from '@/modules/forms/types';
import { Language } from '@/texts/Language';

type HeadingItem = CustomItem<never, { heading: string; subheading?: ReactNode }>;

const Heading = ({ item }: ItemProps<HeadingItem>) => <Headings heading={item.heading} subheading={item.subheading} />;

export const createHeading = (id: string, heading: string, subheading?: ReactNode): FormItem => ({
  id,
  type: 'custom',
  component: Heading,
  optional: true,
  heading,
  subheading,
});

export const improvementPlaceholder = 'What can we do to help us get better?';
export const incidentPlaceholder = 'Tell us what happened';

type TextFieldOptions = { id: string; placeholder: string; autoFocus?: boolean };

export const createTextField = ({ id, placeholder, autoFocus = false }: TextFieldOptions): TextItem => ({
  id,
  type: 'text',
  placeholder,
  optional: true,
  fieldProps: { multiline: true, autoFocus },
});

/** The id of the choice field that has an option "Other", and the id of the text field for this option. */
export type OtherOption = { choiceFieldId: string; textFieldId: string };

export const optionIdForOther = 'other';

/** Creates the text field for the option "Other". `updateOtherField` enables the field while "Other" is selected. */
export const createOtherField = (id: string, placeholder: string): TextItem => ({
  ...createTextField({ id, placeholder, autoFocus: true }),
  disabled: true,
  validatorMessageOnly: true,
  // The form also validates disabled fields. `optional` accepts a disabled field without text, and `validator` accepts
  // a disabled field with text.
  optional: ({ disabled }) => Boolean(disabled),
  validator: (item, ...validatorArgs) =>
    item.disabled ? { valid: true } : validateText(item as TextItem, ...validatorArgs),
});

type CheckboxesOptions = {
  id: string;
  /** The labels by option id. `createCheckboxes` adds the option "Other" to the end of the list. */
  labels: Record<string, string>;
  optional?: boolean;
};

/** Creates a list of checkboxes. The back end identifies the options by their numbers, which start at 1. */
export const createCheckboxes = ({ id, labels, optional = false }: CheckboxesOptions): FormItem => {
  const allLabels = { ...labels, [optionIdForOther]: Language.get('txt664') };
  return {
    id,
    type: 'checkboxes',
    optional,
    validatorMessageOnly: true,
    options: Object.entries(allLabels).map(([optionId, label], index) => ({ id: optionId, label, value: index + 1 })),
  };
};

const getTickedOptions = (item?: FormItem) => (item?.type === 'checkboxes' && item.value) || [];

export const getTickedNumbers = (item?: FormItem) => getTickedOptions(item).map(({ value }) => Number(value));

export const getText = (item?: FormItem) => String(item?.value ?? '');

const getSelectedIds = (item?: FormItem): unknown[] =>
  item?.type === 'radio' ? [item.value] : getTickedOptions(item).map(({ id }) => id);

/**
 * Enables the text field for the option "Other" if this option is selected, and disables the text field otherwise.
 * Returns the `items` object itself if nothing has to change.
 */
export function updateOtherField(items: FormItems, { choiceFieldId, textFieldId }: OtherOption): FormItems {
  const textField = items[textFieldId];
  const isOtherSelected = getSelectedIds(items[choiceFieldId]).includes(optionIdForOther);
  const disabled = !isOtherSelected;
  if (!textField || textField.disabled === disabled) return items;
  return { ...items, [textFieldId]: { ...textField, disabled, valid: undefined } };
}
