import type { Validator } from './types';

/** @unused */
export function characterLimitValidator(limit: number): Validator {
  const tooLongMessage = `Maximum character length is ${limit}`;
  return (item, defaultValidator, formData, sharedData) => {
    const noOtherValidator = undefined;
    const defaultResult = defaultValidator?.(item, noOtherValidator, formData, sharedData) ?? {};
    const isTooLong = String(item.value ?? '').length > limit;
    if (isTooLong) return { ...defaultResult, valid: false, validatorErrorMessage: tooLongMessage };

    // An item keeps its previous error message if the result contains none. So remove the message about the length.
    const wasTooLong = item.validatorErrorMessage === tooLongMessage;
    return wasTooLong ? { validatorErrorMessage: undefined, ...defaultResult } : defaultResult;
  };
}
