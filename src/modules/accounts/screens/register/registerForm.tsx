import type { FormItem } from '@/modules/forms/types';

import { birthdayAccountValidator } from './birthdayAccountValidator';
import { PolicyText } from './PolicyText';

const tick = { type: 'checkbox', value: false, validatorMessageOnly: true, validatorErrorMessage: 'Required' } as const;
const fieldProps = { autoCapitalize: 'words' } as const;

/** For those who come by a link, without having tried to sign in. */
export const numberItem: FormItem = { id: 'mobilenumber', type: 'phoneNumber', label: 'Mobile Number' };

export const registerForm: FormItem[] = [
  { id: 'firstname', type: 'text', label: 'First Name', value: '', fieldProps },
  { id: 'middlename', type: 'text', label: 'Middle Name', value: '', fieldProps, optional: true },
  { id: 'lastname', type: 'text', label: 'Last Name', value: '', fieldProps },
  {
    id: 'birthdate',
    type: 'date',
    label: 'Birthday',
    placeholder: 'YYYY-MM-DD',
    validator: birthdayAccountValidator,
  },
  { id: 'email', type: 'email', label: 'Email', placeholder: '(Optional)', value: '', optional: true },
  { ...tick, id: 'termsandconditions', checkboxLabel: <PolicyText of="terms" /> },
  { ...tick, id: 'privacy', checkboxLabel: <PolicyText of="privacy" /> },
];
