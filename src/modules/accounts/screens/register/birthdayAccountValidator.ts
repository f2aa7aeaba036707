/*
 * Rejects a birth date in the future, and leaves other values, including an empty one, to the
 * standard validator, whose result overrides the cleared error message.
 */
import { philippineNow } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import type { Validator } from '@/modules/forms/types';

/** Nobody is born after today in the Philippines. */
export const birthdayAccountValidator: Validator = (item, standard, ...rest) => {
  const isToCome = Boolean(item.value) && toInstant(String(item.value)).isAfter(philippineNow());
  if (isToCome) return { valid: false, validatorErrorMessage: 'Invalid age' };
  return { validatorErrorMessage: undefined, ...standard?.(item, standard, ...rest) };
};
