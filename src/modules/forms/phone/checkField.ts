import { store } from '@/core/store/store';

import { checkPhoneNumber, checkWithoutPicker, type PhoneNumberCheck } from './phoneNumbers';
import type { PhoneNumberSettings } from './types';

/** Checks what stands in a field by its item, for whoever is signed in. */
export const checkField = (typed: string, item: PhoneNumberSettings): PhoneNumberCheck =>
  item.singleCode
    ? checkWithoutPicker(typed, store.getState().Account.details.mobilenumber ?? '', item)
    : checkPhoneNumber(typed, item);
