/*
 * Copies a text and shows the message only if `copyText` reports success.
 */
import { showSuccess } from '@/core/snackbar/showMessage';
import { copyText } from '@/platform/sharing/clipboard';

export async function copyWithSuccessMessage(text: string, message: string): Promise<void> {
  const hasCopied = await copyText(text);
  if (hasCopied) showSuccess(message);
}
