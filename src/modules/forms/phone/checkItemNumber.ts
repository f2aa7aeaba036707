import { store } from '@/core/store/store';

import { checkPhoneNumber, checkWithoutCountryPicker, type PhoneNumberCheck } from './phoneNumbers';
import type { PhoneNumberSettings } from './types';

/**
 * Checks the number in a field. With `singleCode`, the field has no country picker, and accepts numbers from the
 * Philippines, from the country of the account's own number, and from `otherCountry`.
 */
export function checkItemNumber(typedNumber: string, item: PhoneNumberSettings): PhoneNumberCheck {
  if (!item.singleCode) return checkPhoneNumber(typedNumber, item);
  const accountMobileNumber = store.getState().Account.details.mobilenumber ?? '';
  return checkWithoutCountryPicker(typedNumber, accountMobileNumber, item);
}
