import { getPhilippineTime } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import type { DateItem } from '@/modules/forms/items/date';
import type { TextItem } from '@/modules/forms/items/text';
import type { Validator } from '@/modules/forms/types';

/** The form items for the name and birth date of the account's owner. */
export type PersonItems = { firstname: TextItem; middlename?: TextItem; lastname: TextItem; birthdate: DateItem };

/** Rejects birth dates in the future. */
export const birthdayAccountValidator: Validator = (item, defaultValidator, formData, sharedData) => {
  const isInFuture = Boolean(item.value) && toInstant(String(item.value)).isAfter(getPhilippineTime());
  if (isInFuture) return { valid: false, validatorErrorMessage: 'Invalid age' };
  const defaultResult = defaultValidator?.(item, undefined, formData, sharedData);
  // `undefined` removes the error message of an earlier validation.
  return { validatorErrorMessage: undefined, ...defaultResult };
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
