import { emailValidator } from '../emailValidator';
import { FormField__Email } from '../fields/FormField__Email';
import type { ItemType } from '../types';

export const email: ItemType = {
  Field: FormField__Email,
  validator: ({ value, validatorErrorMessage }) => ({
    valid: emailValidator(String(value ?? '')),
    validatorErrorMessage: validatorErrorMessage || 'Email is invalid',
  }),
};
