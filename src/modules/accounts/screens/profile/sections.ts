import type { EmailItem } from '@/modules/forms/items/email';
import type { PhoneNumberItem } from '@/modules/forms/items/phoneNumber';
import type { ItemDefinition } from '@/modules/forms/useFormItems';

import { type PersonItems, personItems } from '../../personItems';
import type { AccountDetails } from '../../types';
import { EDIT_SINGLE_TARGETS, type ProfileSection } from './constants';

export type ContactItems = { mobilenumber?: PhoneNumberItem; email?: EmailItem };

/** The profile sections that contain a single field: the mobile number or the email address. */
export type ContactField = Exclude<ProfileSection, 'DETAILS'>;

const { firstname, middlename, lastname, birthdate } = personItems;

export const createPersonItems = (details: AccountDetails): ItemDefinition<PersonItems>[] => [
  { ...firstname, allowImmediateSync: true, value: details.firstname },
  { ...middlename, allowImmediateSync: true, value: details.middlename },
  { ...lastname, allowImmediateSync: true, value: details.lastname },
  { ...birthdate, label: 'Birthdate', value: details.birthdate },
];

/** With this message, the email field doesn't validate its initial value. Only an invalid value shows the message. */
const skipInitialValidation = { validatorErrorMessage: 'Email is invalid' };

export function createContactItem(contactField: ContactField, details: AccountDetails): ItemDefinition<ContactItems> {
  if (contactField === 'MOBILE_NUMBER') {
    return {
      id: EDIT_SINGLE_TARGETS.mobilenumber,
      type: 'phoneNumber',
      label: 'Mobile Number',
      autoFocus: true,
      value: details.mobilenumber,
    };
  }
  return {
    id: EDIT_SINGLE_TARGETS.email,
    type: 'email',
    label: 'Email',
    ...skipInitialValidation,
    // An email item has no `autoFocus` setting of its own, but passes `fieldProps` to its text field.
    fieldProps: { autoFocus: true },
    value: details.email,
  };
}
