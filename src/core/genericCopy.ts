import { setStringAsync } from 'expo-clipboard';

import { SnackbarContextProvider } from './snackbar/SnackbarContextProvider';
import type { SnackbarShowOptions } from './snackbar/types';

/** Copies a text and says so. The options go to the message, whose words and look stay the same. */
export function genericCopy(text: string, options?: SnackbarShowOptions): void {
  void setStringAsync(text);
  SnackbarContextProvider.show({
    ...options,
    type: 'success',
    message: 'Text has been copied to your clipboard.',
  });
}
