import { store } from '@/core/store/store';

import { checkPhoneNumber, checkWithoutPicker, type PhoneNumberCheck } from './phoneNumbers';
import type { PhoneNumberSettings } from './types';

/** A field with `singleCode` also accepts numbers from the country of the account's mobile number. */
export function checkItemNumber(typedNumber: string, item: PhoneNumberSettings): PhoneNumberCheck {
  if (!item.singleCode) return checkPhoneNumber(typedNumber, item);
  const accountMobileNumber = store.getState().Account.details.mobilenumber ?? '';
  return checkWithoutPicker(typedNumber, accountMobileNumber, item);
}
