import { getPhilippineTime } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import type { DateItem } from '@/modules/forms/items/date';
import type { TextItem } from '@/modules/forms/items/text';
import type { Validator } from '@/modules/forms/types';

/** What an account asks of its owner, at the registration and in the profile. */
export type PersonItems = { firstname: TextItem; middlename?: TextItem; lastname: TextItem; birthdate: DateItem };

/** Nobody is born after today in the Philippines. */
export const birthdayAccountValidator: Validator = (item, standard, ...rest) => {
  const isToCome = Boolean(item.value) && toInstant(String(item.value)).isAfter(getPhilippineTime());
  if (isToCome) return { valid: false, validatorErrorMessage: 'Invalid age' };
  return { validatorErrorMessage: undefined, ...standard?.(item, standard, ...rest) };
};

const autoCapitalize = 'words';

export const personItems = {
  firstname: {
    id: 'firstname',
    type: 'text',
    label: 'First Name',
    fieldProps: { autoCapitalize, autoComplete: 'given-name' },
  },
  middlename: {
    id: 'middlename',
    type: 'text',
    label: 'Middle Name',
    fieldProps: { autoCapitalize, autoComplete: 'additional-name' },
    optional: true,
  },
  lastname: {
    id: 'lastname',
    type: 'text',
    label: 'Last Name',
    fieldProps: { autoCapitalize, autoComplete: 'family-name' },
  },
  birthdate: { id: 'birthdate', type: 'date', placeholder: 'YYYY-MM-DD', validator: birthdayAccountValidator },
} as const;
