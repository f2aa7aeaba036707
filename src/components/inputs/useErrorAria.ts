import { useId } from 'react';

/**
 * Connects a field with its error message, so that screen readers read the message together with the field. Returns
 * props for the field and props for the text of the error.
 */
export function useErrorAria(message?: unknown): { field: object; error: { nativeID: string } } {
  const errorID = useId();
  const errorProps = { nativeID: errorID };
  if (!message) return { field: {}, error: errorProps };

  // Phones only support the hint, browsers only `aria-describedby`.
  const accessibilityHint = typeof message === 'string' ? message : undefined;
  return {
    field: { 'aria-invalid': true, 'aria-describedby': errorID, accessibilityHint },
    error: errorProps,
  };
}
