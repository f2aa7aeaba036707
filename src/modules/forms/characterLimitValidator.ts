import type { Validator } from './types';

/** Creates a validator that limits the length of a text, in addition to the validation of its item type. @unused */
export function characterLimitValidator(limit: number): Validator {
  const tooLongMessage = `Maximum character length is ${limit}`;
  return (item, defaultValidator, formData, sharedData) => {
    const defaultResult = defaultValidator?.(item, undefined, formData, sharedData) ?? {};
    const isTooLong = String(item.value ?? '').length > limit;
    if (isTooLong) return { ...defaultResult, valid: false, validatorErrorMessage: tooLongMessage };

    // After a text that was too long, the item still contains `tooLongMessage`. Remove this message, unless the default
    // validator replaces it.
    const hasOutdatedMessage = item.validatorErrorMessage === tooLongMessage;
    return hasOutdatedMessage ? { validatorErrorMessage: undefined, ...defaultResult } : defaultResult;
  };
}
