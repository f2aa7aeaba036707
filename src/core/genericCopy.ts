import { copyText } from '@/platform/sharing/clipboard';

import { showMessage } from './snackbar/showMessage';
import type { SnackbarShowOptions } from './snackbar/types';

/**
 * Copies a text to the clipboard, and shows a message that says whether the text was copied. `options` are the
 * options of this message, except for its type and text.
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
