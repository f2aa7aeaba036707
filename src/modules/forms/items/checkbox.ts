import type { SystemCheckboxProps } from '@/components/inputs/SystemCheckbox';

import { FormField__Checkbox } from '../fields/FormField__Checkbox';
import type { ItemBase, ItemType } from '../types';

/** A single checkbox. Only valid while it is ticked, unless it is optional. */
export type CheckboxItem = ItemBase<boolean> &
  Omit<SystemCheckboxProps, 'value' | 'onPress' | 'component' | 'errorAriaProps'> & { type: 'checkbox' };

export const checkbox: ItemType<CheckboxItem> = {
  Field: FormField__Checkbox,
  validator: ({ value }) => ({ valid: Boolean(value) }),
};
