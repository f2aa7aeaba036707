import type { CheckboxItem } from '@/modules/forms/items/checkbox';
import type { EmailItem } from '@/modules/forms/items/email';
import type { PhoneNumberItem } from '@/modules/forms/items/phoneNumber';
import type { ItemDefinition } from '@/modules/forms/useFormItems';

import { type PersonItems, personItems } from '../../personItems';
import { PolicyText } from './PolicyText';

export type RegisterItems = PersonItems & {
  mobilenumber?: PhoneNumberItem;
  email?: EmailItem;
  termsandconditions: CheckboxItem;
  privacy: CheckboxItem;
};

const { firstname, middlename, lastname, birthdate } = personItems;
const tick = { type: 'checkbox', value: false, validatorMessageOnly: true, validatorErrorMessage: 'Required' } as const;

/** For those who come by a link, without having tried to sign in. */
export const numberItem: ItemDefinition<RegisterItems> = {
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
  { ...tick, id: 'termsandconditions', checkboxLabel: <PolicyText of="terms" /> },
  { ...tick, id: 'privacy', checkboxLabel: <PolicyText of="privacy" /> },
];
