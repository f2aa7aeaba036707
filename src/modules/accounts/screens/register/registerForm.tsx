/*
 * Defines the fields of the registration form and the type of its values. `useRegistration` puts
 * `mobileNumberItem` in front of `registerForm` unless a sign-in number is known, and sends the
 * validated values with the request, so an item's `id` is also the name of a request field.
 */
import type { CheckboxItem } from '@/modules/forms/items/checkbox';
import type { EmailItem } from '@/modules/forms/items/email';
import type { PhoneNumberItem } from '@/modules/forms/items/phoneNumber';
import type { ItemDefinition } from '@/modules/forms/useFormItems';

import { type PersonItems, personItems } from '../../personItems';
import { PolicyText } from './PolicyText';

export type RegisterItems = PersonItems & {
  /**
   * Absent if the patient came with a sign-in number, which the request then uses instead.
   */
  mobilenumber?: PhoneNumberItem;
  email?: EmailItem;
  termsandconditions: CheckboxItem;
  privacy: CheckboxItem;
};

const { firstname, middlename, lastname, birthdate } = personItems;
/**
 * Both policies start unchecked. `as const` keeps `type` the literal 'checkbox' instead of
 * widening it to a string.
 */
const requiredCheckbox = {
  type: 'checkbox',
  value: false,
  validatorMessageOnly: true,
  validatorErrorMessage: 'Required',
} as const;

/** The form leaves out this field if the patient has already entered the number to sign in. */
export const mobileNumberItem: ItemDefinition<RegisterItems> = {
  id: 'mobilenumber',
  type: 'phoneNumber',
  label: 'Mobile Number',
};

export const registerForm: ItemDefinition<RegisterItems>[] = [
  { ...firstname, value: '' },
  { ...middlename, value: '' },
  { ...lastname, value: '' },
  { ...birthdate, label: 'Birthday' },
  { id: 'email', type: 'email', label: 'Email', placeholder: '(Optional)', value: '', optional: true },
  { ...requiredCheckbox, id: 'termsandconditions', checkboxLabel: <PolicyText policy="terms" /> },
  { ...requiredCheckbox, id: 'privacy', checkboxLabel: <PolicyText policy="privacy" /> },
];
