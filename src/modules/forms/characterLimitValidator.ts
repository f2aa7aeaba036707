import type { Validator } from './types';

/**
 * Shows an error if the text is too long. To prevent longer texts instead, set `maxLength` in the item's `fieldProps`.
 * @unused
 */
export function characterLimitValidator(limit: number): Validator {
  const tooLongMessage = `Maximum character length is ${limit}`;
  return (item, defaultValidator, formData, sharedData) => {
    const noOtherValidator = undefined;
    const defaultResult = defaultValidator?.(item, noOtherValidator, formData, sharedData) ?? {};
    const isTooLong = String(item.value ?? '').length > limit;
    if (isTooLong) return { ...defaultResult, valid: false, validatorErrorMessage: tooLongMessage };

    // The form merges the result into the item. If the item still contains `tooLongMessage`, remove this message.
    const hasOldMessage = item.validatorErrorMessage === tooLongMessage;
    if (hasOldMessage) return { validatorErrorMessage: undefined, ...defaultResult };
    return defaultResult;
  };
}
