import type { Validator } from './types';

/** The check of an item's type, and that its text is no longer than this. @unused */
export function characterLimitValidator(limit: number): Validator {
  const tooLong = `Maximum character length is ${limit}`;
  return (item, standard, ...rest) => {
    const result = standard?.(item, standard, ...rest) ?? {};
    if (String(item.value ?? '').length > limit) return { ...result, valid: false, validatorErrorMessage: tooLong };
    // What was said of a longer text doesn't hold for this one.
    return item.validatorErrorMessage === tooLong ? { validatorErrorMessage: undefined, ...result } : result;
  };
}
