import { store } from '@/core/store/store';

import { checkPhoneNumber, checkWithoutPicker, type PhoneNumberCheck } from './phoneNumbers';
import type { PhoneNumberSettings } from './types';

/**
 * Checks a typed phone number. If the item has no country picker (`singleCode`), the number can also be from the
 * country of the account's phone number.
 */
export function checkItemNumber(typedNumber: string, item: PhoneNumberSettings): PhoneNumberCheck {
  if (!item.singleCode) return checkPhoneNumber(typedNumber, item);
  const accountNumber = store.getState().Account.details.mobilenumber ?? '';
  return checkWithoutPicker(typedNumber, accountNumber, item);
}
