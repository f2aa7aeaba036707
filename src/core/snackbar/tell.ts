import { SnackbarContextProvider } from './SnackbarContextProvider';
import type { SnackbarShowOptions } from './types';

const teller = (type: string) => (message: SnackbarShowOptions['message'], options?: SnackbarShowOptions) =>
  SnackbarContextProvider.show({ type, message, ...options });

export const tellSuccess = teller('success');
export const tellError = teller('error');
