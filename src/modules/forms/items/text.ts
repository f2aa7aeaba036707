import type { TextFieldProps } from '@/components/inputs/TextField';

import { FormField__Text } from '../fields/FormField__Text';
import type { ItemBase, ItemType, Resolvable, Validator } from '../types';

export type TextItem = ItemBase<string> & {
  /** Items without a type are text fields too. */
  type?: 'text';
  placeholder?: Resolvable<string>;
  /** Removes spaces before and after the text, and repeated spaces inside it. */
  autoTrim?: boolean;
  /**
   * Writes the text to the form after each key press. By default, this only happens when the patient leaves the field.
   * Don't combine this with `autoTrim`, which would remove each space that the patient types at the end.
   */
  allowImmediateSync?: boolean;
  fieldProps?: TextFieldProps;
};

/**
 * A text that consists only of spaces is invalid, even if the item is optional. To allow such a text, set `autoTrim` to
 * false. Leaving out `autoTrim` isn't enough.
 */
export const validateText: Validator<Pick<TextItem, 'value' | 'autoTrim'>> = ({ value, autoTrim }) => {
  const text = String(value ?? '');
  const checkedText = autoTrim === false ? text : text.trim();
  return { valid: checkedText !== '' };
};

export const text: ItemType<TextItem> = { Field: FormField__Text, validator: validateText };
