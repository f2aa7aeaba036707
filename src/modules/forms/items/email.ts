/*
 * Describes the email item and joins its field to its validator.
 */
import type { TextFieldProps } from '@/components/inputs/TextField';

import { emailValidator } from '../emailValidator';
import { FormField__Email } from '../fields/FormField__Email';
import type { ItemBase, ItemType, Resolvable } from '../types';

export type EmailItem = ItemBase<string> & {
  type: 'email';
  placeholder?: Resolvable<string>;
  fieldProps?: TextFieldProps;
};

export const email: ItemType<EmailItem> = {
  Field: FormField__Email,
  // A null or undefined value is checked as an empty text, not as "undefined". The message is
  // returned even when the value is valid, and an empty one gives way to the default.
  validator: ({ value, validatorErrorMessage }) => ({
    valid: emailValidator(String(value ?? '')),
    validatorErrorMessage: validatorErrorMessage || 'Email is invalid',
  }),
};
