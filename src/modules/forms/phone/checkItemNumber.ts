import { store } from '@/core/store/store';

import { checkPhoneNumber, checkWithoutPicker, type PhoneNumberCheck } from './phoneNumbers';
import type { PhoneNumberSettings } from './types';

/** Checks a typed phone number with the settings of a form item and the phone number of the current account. */
export function checkItemNumber(typedNumber: string, item: PhoneNumberSettings): PhoneNumberCheck {
  if (!item.singleCode) return checkPhoneNumber(typedNumber, item);
  const accountNumber = store.getState().Account.details.mobilenumber ?? '';
  return checkWithoutPicker(typedNumber, accountNumber, item);
}
