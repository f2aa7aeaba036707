import type { TextFieldProps } from '@/components/inputs/TextField';

import { FormField__Text } from '../fields/FormField__Text';
import type { Drawn, ItemBase, ItemType, Validator } from '../types';

export type TextItem = ItemBase<string> & {
  /** An item without one is drawn as a text too. */
  type?: 'text';
  placeholder?: Drawn<string>;
  /** Takes away what stands around the text, and blanks that follow one another. */
  autoTrim?: boolean;
  /** Writes with each key; else the text reaches the form when its field is left. */
  allowImmediateSync?: boolean;
  fieldProps?: TextFieldProps;
};

/** A text has to hold more than blanks, unless the item says that they count. */
export const validateText: Validator<Pick<TextItem, 'value' | 'autoTrim'>> = ({ value, autoTrim }) => {
  const text = String(value ?? '');
  return { valid: (autoTrim === false ? text : text.trim()) !== '' };
};

export const text: ItemType<TextItem> = { Field: FormField__Text, validator: validateText };
