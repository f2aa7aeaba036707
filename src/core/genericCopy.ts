import { setStringAsync } from 'expo-clipboard';

import { showMessage } from './snackbar/tell';
import type { SnackbarShowOptions } from './snackbar/types';

/** Copies a text and says so. The options go to the message, whose words and look stay the same. */
export function genericCopy(text: string, options?: SnackbarShowOptions): void {
  void setStringAsync(text);
  showMessage({
    ...options,
    type: 'success',
    message: 'Text has been copied to your clipboard.',
  });
}
