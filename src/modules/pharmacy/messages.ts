import { showSuccess } from '@/core/snackbar/showMessage';

/** For a success that closes a modal or a screen: the message waits for what lies below. */
export const tellSuccessAfter = (milliseconds: number, message: string) =>
  void setTimeout(() => showSuccess(message), milliseconds);

/** From another phone, or by something that arrived late. */
export const basketChangedMessage = 'Your basket has changed. Please check it.';
