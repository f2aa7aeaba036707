import { SnackbarContextProvider } from './SnackbarContextProvider';
import type { SnackbarShowOptions } from './types';

/** For a message that is kept whole, or that is neither good nor bad. */
export const showMessage = (message: SnackbarShowOptions) => SnackbarContextProvider.show(message);

/** It goes with its screen; one that is to outlast it says `fallbackToRoot`. */
const teller = (type: string) => (message: SnackbarShowOptions['message'], options?: SnackbarShowOptions) =>
  showMessage({ type, message, ...options });

/** Before another try: an earlier failure says nothing of it. */
export const hideMessage = () => SnackbarContextProvider.hide();

export const tellSuccess = teller('success');
export const tellError = teller('error');
