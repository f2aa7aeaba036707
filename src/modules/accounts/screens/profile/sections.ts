import type { EmailItem } from '@/modules/forms/items/email';
import type { PhoneNumberItem } from '@/modules/forms/items/phoneNumber';
import type { ItemDefinition } from '@/modules/forms/useFormItems';

import { type PersonItems, personItems } from '../../personItems';
import type { AccountDetails } from '../../types';
import { EDIT_SINGLE_TARGETS, type Section } from './constants';

export type ContactItems = { mobilenumber?: PhoneNumberItem; email?: EmailItem };

const { firstname, middlename, lastname, birthdate } = personItems;
const name = { allowImmediateSync: true } as const;

export const detailItems = (known: AccountDetails): ItemDefinition<PersonItems>[] => [
  { ...firstname, ...name, value: known.firstname },
  { ...middlename, ...name, value: known.middlename },
  { ...lastname, ...name, value: known.lastname },
  { ...birthdate, label: 'Birthdate', value: known.birthdate },
];

/** A section with a single value. */
export type Contact = Exclude<Section, 'DETAILS'>;

export const contactItem = (contact: Contact, known: AccountDetails): ItemDefinition<ContactItems> =>
  contact === 'MOBILE_NUMBER'
    ? {
        id: EDIT_SINGLE_TARGETS.mobilenumber,
        type: 'phoneNumber',
        label: 'Mobile Number',
        autoFocus: true,
        value: known.mobilenumber,
      }
    : {
        id: EDIT_SINGLE_TARGETS.email,
        type: 'email',
        label: 'Email',
        // With words of its own the field isn't checked before somebody has typed.
        validatorErrorMessage: 'Email is invalid',
        fieldProps: { autoFocus: true },
        value: known.email,
      };
