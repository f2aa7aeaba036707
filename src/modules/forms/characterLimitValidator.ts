import type { Validator } from './types';

/** @unused */
export function characterLimitValidator(limit: number): Validator {
  const tooLongMessage = `Maximum character length is ${limit}`;
  return (item, defaultValidator, formData, sharedData) => {
    const noOtherValidator = undefined;
    const defaultResult = defaultValidator?.(item, noOtherValidator, formData, sharedData) ?? {};
    const isTooLong = String(item.value ?? '').length > limit;
    if (isTooLong) return { ...defaultResult, valid: false, validatorErrorMessage: tooLongMessage };

    const hasNewMessage = 'validatorErrorMessage' in defaultResult;
    const wasTooLong = item.validatorErrorMessage === tooLongMessage;
    const shouldRemoveMessage = wasTooLong && !hasNewMessage;
    return shouldRemoveMessage ? { ...defaultResult, validatorErrorMessage: undefined } : defaultResult;
  };
}
