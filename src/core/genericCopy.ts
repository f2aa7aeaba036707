import { copyText } from '@/platform/sharing/clipboard';

import { showMessage } from './snackbar/showMessage';
import type { SnackbarShowOptions } from './snackbar/types';

/**
 * Copies a text to the clipboard, and shows a message that says whether this worked. `options` can set everything
 * except the type and the text of this message.
 */
export function genericCopy(text: string, options?: SnackbarShowOptions): void {
  void copyText(text).then((isCopied) =>
    showMessage({
      ...options,
      type: isCopied ? 'success' : 'error',
      message: isCopied ? 'Text has been copied to your clipboard.' : 'The text could not be copied.',
    }),
  );
}
