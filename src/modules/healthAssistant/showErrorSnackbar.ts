import { tellError } from '@/core/snackbar/tell';

export function showErrorSnackbar(message?: string | null): void {
  tellError(message ?? 'An error has occurred.');
}
