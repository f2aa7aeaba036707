import { showSuccess } from '@/core/snackbar/showMessage';

/** Use this while a modal or screen is closing, because an immediate message would close, too. */
export const showSuccessAfter = (milliseconds: number, message: string) =>
  void setTimeout(() => showSuccess(message), milliseconds);

/** Shown if the basket has changed since the patient last saw it, for example on another phone. */
export const basketChangedMessage = 'Your basket has changed. Please check it.';
