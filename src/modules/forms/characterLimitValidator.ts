import type { Validator } from './types';

/** Creates a validator that limits the length of a text, in addition to the validation of its item type. @unused */
export function characterLimitValidator(limit: number): Validator {
  const tooLongMessage = `Maximum character length is ${limit}`;
  return (item, defaultValidator, formData, sharedData) => {
    const result = defaultValidator?.(item, defaultValidator, formData, sharedData) ?? {};
    const isTooLong = String(item.value ?? '').length > limit;
    if (isTooLong) return { ...result, valid: false, validatorErrorMessage: tooLongMessage };

    // The item still contains the message of the previous validation, unless this result replaces it.
    const hasOutdatedMessage = item.validatorErrorMessage === tooLongMessage;
    return hasOutdatedMessage ? { validatorErrorMessage: undefined, ...result } : result;
  };
}
