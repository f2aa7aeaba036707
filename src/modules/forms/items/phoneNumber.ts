import { checkField } from '../phone/checkField';
import { FormField__PhoneNumber } from '../phone/FormField__PhoneNumber';
import type { PhoneNumberSettings } from '../phone/types';
import type { Drawn, ItemBase, ItemType } from '../types';

export type PhoneNumberItem = ItemBase<string> &
  PhoneNumberSettings & { type: 'phoneNumber'; placeholder?: Drawn<string> };

export const phoneNumber: ItemType<PhoneNumberItem> = {
  Field: FormField__PhoneNumber,
  validator: (item) => checkField(String(item.value ?? ''), item),
};
