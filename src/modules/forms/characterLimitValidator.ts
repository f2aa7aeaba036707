import type { Validator } from './types';

/** @unused */
export function characterLimitValidator(limit: number): Validator {
  const tooLongMessage = `Maximum character length is ${limit}`;
  return (item, defaultValidator, formData, sharedData) => {
    const noOtherValidator = undefined;
    const defaultResult = defaultValidator?.(item, noOtherValidator, formData, sharedData) ?? {};
    const isTooLong = String(item.value ?? '').length > limit;
    if (isTooLong) return { ...defaultResult, valid: false, validatorErrorMessage: tooLongMessage };

    const hasOutdatedMessage = item.validatorErrorMessage === tooLongMessage;
    if (!hasOutdatedMessage) return defaultResult;
    // Delete the outdated message, unless `defaultResult` contains a new one.
    return { validatorErrorMessage: undefined, ...defaultResult };
  };
}
