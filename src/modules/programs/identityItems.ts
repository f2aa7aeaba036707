import type { FormItem, FormItems } from '@/modules/forms/types';
import { Language } from '@/texts/Language';

import type { Identity } from './types';

/** What both programmes ask in the same words. */
export const identityItems = (known: Identity): FormItem[] => [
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

export const identityOf = (data: FormItems): Identity => ({
  firstname: data.firstname?.value,
  middlename: data.middlename?.value,
  lastname: data.lastname?.value,
  mobilenumber: data.mobilenumber?.value,
  email: data.email?.value || '',
  gender: data.gender?.value,
  birthdate: data.birthdate?.value,
});

/** An item that only shows something. */
export const shown = (id: string, component: FormItem['component']): FormItem => ({
  id,
  type: 'custom',
  component,
  optional: true,
  showLabelArea: false,
});
