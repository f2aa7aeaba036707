import { SnackbarContextProvider } from '@/core/snackbar/SnackbarContextProvider';
import { copyText } from '@/platform/clipboard';

/** Copies a text, and says so if it has worked. */
export async function copyAndTell(text: string, message: string): Promise<void> {
  if (await copyText(text)) SnackbarContextProvider.show({ type: 'success', message });
}
