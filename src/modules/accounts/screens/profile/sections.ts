import type { FormItem } from '@/modules/forms/types';

import type { AccountDetails } from '../../types';
import { birthdayAccountValidator } from '../register/birthdayAccountValidator';
import { EDIT_SINGLE_TARGETS, type Section } from './constants';

const name = { type: 'text', allowImmediateSync: true, fieldProps: { autoCapitalize: 'words' } } as const;

/** What can be changed in one go. Each field is named after the detail that it holds. */
const sections = {
  DETAILS: [
    { ...name, id: 'firstname', label: 'First Name' },
    { ...name, id: 'middlename', label: 'Middle Name', optional: true },
    { ...name, id: 'lastname', label: 'Last Name' },
    {
      id: 'birthdate',
      type: 'date',
      label: 'Birthdate',
      placeholder: 'YYYY-MM-DD',
      validator: birthdayAccountValidator,
    },
  ],
  MOBILE_NUMBER: [
    { id: EDIT_SINGLE_TARGETS.mobilenumber, type: 'phoneNumber', label: 'Mobile Number', autoFocus: true },
  ],
  EMAIL: [
    {
      id: EDIT_SINGLE_TARGETS.email,
      type: 'email',
      label: 'Email',
      // With words of its own the field isn't checked before somebody has typed.
      validatorErrorMessage: 'Email is invalid',
      fieldProps: { autoFocus: true },
    },
  ],
} satisfies Record<Section, (FormItem & { id: keyof AccountDetails })[]>;

export const fillIn = (section: Section, details: AccountDetails): FormItem[] =>
  sections[section].map((item) => ({ ...item, value: details[item.id] }));
