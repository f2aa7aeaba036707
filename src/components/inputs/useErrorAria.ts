import { useId } from 'react';

/** Properties for a field and for the text of its error, by which a screen reader says the one with the other. */
export function useErrorAria(message?: unknown): { field: object; error: { nativeID: string } } {
  const nativeID = useId();
  const accessibilityHint = typeof message === 'string' ? message : undefined;
  return {
    field: message ? { 'aria-invalid': true, 'aria-describedby': nativeID, accessibilityHint } : {},
    error: { nativeID },
  };
}
