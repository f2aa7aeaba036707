import { FormField__Text } from '../fields/FormField__Text';
import type { ItemType, Validator } from '../types';

/** A text has to hold more than blanks, unless the item says that they count. */
export const textValidator: Validator = ({ value, autoTrim }) => {
  const text = String(value ?? '');
  return { valid: (autoTrim === false ? text : text.trim()) !== '' };
};

export const text: ItemType = { Field: FormField__Text, validator: textValidator };
