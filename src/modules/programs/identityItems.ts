/*
 * Defines the form items for a person's identity and converts the filled-in items back into an
 * `Identity`. `identityItems` puts the known values into the fields, and `identityOf` reads the
 * values from the form's data before they are sent.
 */
import type { Exact } from '@/core/values';
import type { ReadOnlyItem } from '@/modules/forms/items/custom';
import type { DateItem } from '@/modules/forms/items/date';
import type { EmailItem } from '@/modules/forms/items/email';
import type { PhoneNumberItem } from '@/modules/forms/items/phoneNumber';
import type { SelectionsItem } from '@/modules/forms/items/selections';
import type { TextItem } from '@/modules/forms/items/text';
import type { FormItem, NoFields } from '@/modules/forms/types';
import type { ItemDefinition } from '@/modules/forms/useFormItems';
import { Language } from '@/texts/Language';

import type { Identity } from './types';

/**
 * `birthdate` and `email` are part of this type, but `identityItems` doesn't create them. A form
 * that needs them has to add its own items with these ids.
 */
export type IdentityItems = Partial<{
  firstname: TextItem;
  middlename: TextItem;
  lastname: TextItem;
  gender: SelectionsItem<number>;
  mobilenumber: PhoneNumberItem;
  birthdate: DateItem;
  email: EmailItem;
}>;

/** What both programmes ask in the same words. */
export const identityItems = (known: Identity): ItemDefinition<IdentityItems>[] => [
  { id: 'firstname', type: 'text', label: Language.get('txt162'), value: known.firstname },
  { id: 'middlename', type: 'text', label: Language.get('txt163'), value: known.middlename },
  { id: 'lastname', type: 'text', label: Language.get('txt164'), value: known.lastname },
  {
    id: 'gender',
    type: 'selections',
    label: Language.get('txt152'),
    options: [Language.get('txt166'), Language.get('txt165')],
    values: [1, 0],
    value: known.gender,
  },
  {
    id: 'mobilenumber',
    type: 'phoneNumber',
    label: Language.get('txt102'),
    singleCode: true,
    value: known.mobilenumber,
  },
];

/**
 * Empty values of null become undefined, except for `email`, which becomes an empty string. `??`
 * keeps a `gender` of 0, which is one of the two valid values; `||` would drop it.
 */
export function identityOf<Given extends IdentityItems>(data: Exact<IdentityItems, Given>): Identity {
  // The wider type allows the destructuring below to name items that a particular form doesn't
  // have.
  const items: IdentityItems = data;
  const { firstname, middlename, lastname, mobilenumber, email, gender, birthdate, ...unsent } = items;
  // Fails to compile if `IdentityItems` gets an item that isn't destructured above, so a new item
  // can't be forgotten here.
  unsent satisfies NoFields;
  return {
    firstname: firstname?.value ?? undefined,
    middlename: middlename?.value ?? undefined,
    lastname: lastname?.value ?? undefined,
    mobilenumber: mobilenumber?.value ?? undefined,
    email: email?.value || '',
    gender: gender?.value ?? undefined,
    birthdate: birthdate?.value ?? undefined,
  };
}

/** An item that only shows something. */
export const shown = (id: string, component: FormItem['component']): ReadOnlyItem => ({
  id,
  type: 'custom',
  component,
  optional: true,
  showLabelArea: false,
});
