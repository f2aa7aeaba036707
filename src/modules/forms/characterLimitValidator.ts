import type { Validator } from './types';

/**
 * Creates a validator that rejects texts with more than `limit` characters. Also runs the default validator of the
 * item. @unused
 */
export function characterLimitValidator(limit: number): Validator {
  const tooLongMessage = `Maximum character length is ${limit}`;
  return (item, defaultValidator, formData, sharedData) => {
    const noOtherValidator = undefined;
    const defaultResult = defaultValidator?.(item, noOtherValidator, formData, sharedData) ?? {};
    const isTooLong = String(item.value ?? '').length > limit;
    if (isTooLong) return { ...defaultResult, valid: false, validatorErrorMessage: tooLongMessage };

    const hasOutdatedMessage = item.validatorErrorMessage === tooLongMessage;
    if (!hasOutdatedMessage) return defaultResult;
    // The form merges this result into the item. So an undefined message also replaces the outdated one.
    return { ...defaultResult, validatorErrorMessage: defaultResult.validatorErrorMessage };
  };
}
