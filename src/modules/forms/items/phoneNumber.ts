/*
 * Connects the phone number field with its number check, so that the form can draw and validate
 * items of this type.
 */
import { checkItemNumber } from '../phone/checkItemNumber';
import { FormField__PhoneNumber } from '../phone/FormField__PhoneNumber';
import type { PhoneNumberSettings } from '../phone/types';
import type { ItemBase, ItemType, Resolvable } from '../types';

export type PhoneNumberItem = ItemBase<string> &
  PhoneNumberSettings & { type: 'phoneNumber'; placeholder?: Resolvable<string> };

export const phoneNumber: ItemType<PhoneNumberItem> = {
  Field: FormField__PhoneNumber,
  // A missing value is checked as an empty text. The item itself supplies the settings for the
  // check.
  validator: (item) => checkItemNumber(String(item.value ?? ''), item),
};
