import { SnackbarContextProvider } from '@/core/snackbar/SnackbarContextProvider';

export function showErrorSnackbar(message?: string | null): void {
  SnackbarContextProvider.show({ type: 'error', message: message ?? 'An error has occurred.' });
}
