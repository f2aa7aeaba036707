import type { Validator } from './types';

/** @unused */
export function characterLimitValidator(limit: number): Validator {
  const tooLongMessage = `Maximum character length is ${limit}`;
  return (item, defaultValidator, formData, sharedData) => {
    const noOtherValidator = undefined;
    const defaultResult = defaultValidator?.(item, noOtherValidator, formData, sharedData) ?? {};
    const isTooLong = String(item.value ?? '').length > limit;
    if (isTooLong) return { ...defaultResult, valid: false, validatorErrorMessage: tooLongMessage };

    const wasTooLong = item.validatorErrorMessage === tooLongMessage;
    if (!wasTooLong) return defaultResult;
    // If `defaultResult` contains no message, `undefined` removes `tooLongMessage` from the item.
    return { validatorErrorMessage: undefined, ...defaultResult };
  };
}
