import { showSuccess } from '@/core/snackbar/showMessage';
import { copyText } from '@/platform/sharing/clipboard';

/** Copies a text, and says so if it has worked. */
export async function copyAndTell(text: string, message: string): Promise<void> {
  if (await copyText(text)) showSuccess(message);
}
