import { showError } from '@/core/snackbar/showMessage';

export function showErrorSnackbar(message?: string | null): void {
  showError(message ?? 'An error has occurred.');
}
