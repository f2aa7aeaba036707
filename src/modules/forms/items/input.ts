import type { TextFieldProps } from '@/components/inputs/TextField';

import { FormRenderItem__Input } from '../fields/FormRenderItem__Input';
import type { ItemBase, ItemType } from '../types';
import { validateText } from './text';

/** In no form of the app: new ones take `TextItem`. */
export type InputItem = ItemBase<string> & {
  type: 'input';
  placeholder?: string;
  /** Takes away what stands around the text. */
  autoTrim?: boolean;
  fieldProps?: TextFieldProps;
};

export const input: ItemType<InputItem> = { Field: FormRenderItem__Input, validator: validateText };
