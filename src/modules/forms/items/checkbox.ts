import { FormField__Checkbox } from '../fields/FormField__Checkbox';
import type { ItemType } from '../types';

export const checkbox: ItemType = { Field: FormField__Checkbox, validator: ({ value }) => ({ valid: Boolean(value) }) };
