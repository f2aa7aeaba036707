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

import type { PersonalDetails } from './types';

export type PersonalItems = Partial<{
  firstname: TextItem;
  middlename: TextItem;
  lastname: TextItem;
  gender: SelectionsItem<number>;
  mobilenumber: PhoneNumberItem;
  birthdate: DateItem;
  email: EmailItem;
}>;

const genderCodes = { female: 1, male: 0 };

/** Creates the form items that both programmes use (glucose sensor and coaching). */
export const createPersonalItems = (details: PersonalDetails): ItemDefinition<PersonalItems>[] => [
  { id: 'firstname', type: 'text', label: Language.get('txt162'), value: details.firstname },
  { id: 'middlename', type: 'text', label: Language.get('txt163'), value: details.middlename },
  { id: 'lastname', type: 'text', label: Language.get('txt164'), value: details.lastname },
  {
    id: 'gender',
    type: 'selections',
    label: Language.get('txt152'),
    options: [Language.get('txt166'), Language.get('txt165')],
    values: [genderCodes.female, genderCodes.male],
    value: details.gender,
  },
  {
    id: 'mobilenumber',
    type: 'phoneNumber',
    label: Language.get('txt102'),
    singleCode: true,
    value: details.mobilenumber,
  },
];

/** `Exact` causes a compiler error for form items whose values this function doesn't return. */
export function getPersonalDetails<Items extends PersonalItems>(
  formItems: Exact<PersonalItems, Items>,
): PersonalDetails {
  const items: PersonalItems = formItems;
  const { firstname, middlename, lastname, mobilenumber, email, gender, birthdate, ...unsentItems } = items;
  // The compiler reports an error here if `PersonalItems` has an item that is missing in the destructuring.
  unsentItems satisfies NoFields;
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

/** Creates an item without a value, for example a heading. */
export const createReadOnlyItem = (id: string, component: FormItem['component']): ReadOnlyItem => ({
  id,
  type: 'custom',
  component,
  optional: true,
  showLabelArea: false,
});
