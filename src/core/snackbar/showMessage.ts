import { REQUEST_ALLOW_CONFIG } from '../requests/requests';
import { SnackbarContextProvider } from './SnackbarContextProvider';
import type { SnackbarShowOptions } from './types';

/**
 * Shows a message of any type. For a success or an error, use `showSuccess` or `showError`. Shows nothing during a
 * sign-out, because the sign-out cancels all requests and the patient should not see the resulting errors.
 */
export function showMessage(message: SnackbarShowOptions): void {
  if (REQUEST_ALLOW_CONFIG.allowed) SnackbarContextProvider.show(message);
}

const createShowFunction =
  (type: 'success' | 'error') =>
  (message: SnackbarShowOptions['message'], options?: SnackbarShowOptions): void =>
    showMessage({ type, message, ...options });

/** Hides the current message. Call this before a retry, so that the error of the previous attempt disappears. */
export const hideMessage = () => SnackbarContextProvider.hide();

/** Shows a success message. Closing the screen hides the message, unless the options contain `fallbackToRoot`. */
export const showSuccess = createShowFunction('success');
/** Shows an error message. Closing the screen hides the message, unless the options contain `fallbackToRoot`. */
export const showError = createShowFunction('error');
