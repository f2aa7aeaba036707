import { SnackbarContextProvider } from '@/core/snackbar/SnackbarContextProvider';

export const tellSuccess = (message: string) => SnackbarContextProvider.show({ type: 'success', message });
export const tellError = (message: string) => SnackbarContextProvider.show({ type: 'error', message });

/** For a success that closes a modal or a screen: the message waits for what lies below. */
export const tellSuccessAfter = (milliseconds: number, message: string) =>
  void setTimeout(() => tellSuccess(message), milliseconds);
