import { REQUEST_ALLOW_CONFIG } from '../requests/requests';
import { SnackbarContextProvider } from './SnackbarContextProvider';
import type { SnackbarShowOptions } from './types';

/**
 * For a message that is kept whole, or that is neither good nor bad. A sign-out calls off what is under way, and nobody
 * is told that it has failed.
 */
export function showMessage(message: SnackbarShowOptions): void {
  if (REQUEST_ALLOW_CONFIG.allowed) SnackbarContextProvider.show(message);
}

/** It goes with its screen; one that is to outlast it says `fallbackToRoot`. */
const teller = (type: string) => (message: SnackbarShowOptions['message'], options?: SnackbarShowOptions) =>
  showMessage({ type, message, ...options });

/** Before another try: an earlier failure says nothing of it. */
export const hideMessage = () => SnackbarContextProvider.hide();

export const showSuccess = teller('success');
export const showError = teller('error');
