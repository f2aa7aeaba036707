import type { TextFieldProps } from '@/components/inputs/TextField';

import { FormRenderItem__Input } from '../fields/FormRenderItem__Input';
import type { ItemBase, ItemType } from '../types';
import { validateText } from './text';

/** For new forms, use `TextItem`. */
export type InputItem = ItemBase<string> & {
  type: 'input';
  placeholder?: string;
  /** Trims the text after each key press. */
  autoTrim?: boolean;
  fieldProps?: TextFieldProps;
};

export const input: ItemType<InputItem> = { Field: FormRenderItem__Input, validator: validateText };
