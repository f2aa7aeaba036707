import { FormField__PhoneNumber } from '../phone/FormField__PhoneNumber';
import { checkPhoneNumber } from '../phone/phoneNumbers';
import type { ItemType } from '../types';

export const phoneNumber: ItemType = {
  Field: FormField__PhoneNumber,
  validator: (item) => checkPhoneNumber(String(item.value ?? ''), item),
};
