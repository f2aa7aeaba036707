import type { ReactNode } from 'react';

import { Headings } from '@/components/text/Headings';
import type { CustomItem } from '@/modules/forms/items/custom';
import { type TextItem, validateText } from '@/modules/forms/items/text';
import type { FormItem, FormItems, ItemProps } from '@/modules/forms/types';
import { Language } from '@/texts/Language';

type HeadingItem = CustomItem<never, { words: string; below?: ReactNode }>;

const Heading = ({ item }: ItemProps<HeadingItem>) => <Headings heading={item.words} subheading={item.below} />;

export const heading = (id: string, words: string, below?: ReactNode): FormItem => ({
  id,
  type: 'custom',
  component: Heading,
  optional: true,
  words,
  below,
});

export const textBox = (id: string, placeholder: string, autoFocus = false): TextItem => ({
  id,
  type: 'text',
  placeholder,
  optional: true,
  fieldProps: { multiline: true, autoFocus },
});

/** For the words that go with "Other". While it is disabled nobody could mend what it holds, so that isn't checked. */
export const otherBox = (id: string, placeholder: string): TextItem => ({
  ...textBox(id, placeholder, true),
  disabled: true,
  validatorMessageOnly: true,
  optional: ({ disabled }) => Boolean(disabled),
  validator: (item, ...rest) => (item.disabled ? { valid: true } : validateText(item as TextItem, ...rest)),
});

export const OTHER = 'other';
export const askForBetter = 'What can we do to help us get better?';
export const askWhatHappened = 'Tell us what happened';

/** The options are numbered from 1, as the back end counts them; "Other" comes last. */
export const tickList = (id: string, labels: Record<string, string>, optional = false): FormItem => ({
  id,
  type: 'checkboxes',
  optional,
  validatorMessageOnly: true,
  options: Object.entries({ ...labels, [OTHER]: Language.get('txt664') }).map(([key, label], index) => ({
    id: key,
    label,
    value: index + 1,
  })),
});

const tickedIn = (item?: FormItem) => (item?.type === 'checkboxes' && item.value) || [];
export const ticksIn = (item?: FormItem) => tickedIn(item).map(({ value }) => Number(value));
export const textIn = (item?: FormItem) => String(item?.value ?? '');

/** The ids of the ticked options of a list, or of the chosen one. */
const chosenIn = (item?: FormItem): unknown[] =>
  item?.type === 'radio' ? [item.value] : tickedIn(item).map(({ id }) => id);

/** The items with the box enabled exactly while "Other" is chosen; the same record where that is so already. */
export function followOther(data: FormItems, [optionsID, boxID]: readonly [string, string]): FormItems {
  const box = data[boxID];
  const disabled = !chosenIn(data[optionsID]).includes(OTHER);
  return !box || box.disabled === disabled ? data : { ...data, [boxID]: { ...box, disabled, valid: undefined } };
}
