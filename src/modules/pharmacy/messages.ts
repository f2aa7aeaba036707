import { showSuccess } from '@/core/snackbar/showMessage';

/** Use this if a modal or screen is closing. The closing screen would take a message with it that is shown at once. */
export const showSuccessAfter = (milliseconds: number, message: string) =>
  void setTimeout(() => showSuccess(message), milliseconds);

/** Shown if the basket is no longer as the patient last saw it, for example after a change on another phone. */
export const basketChangedMessage = 'Your basket has changed. Please check it.';
