import { showSuccess } from '@/core/snackbar/showMessage';

/**
 * Shows a message after a delay. Use this while a modal or screen is closing, because a message that is shown
 * immediately would disappear together with that modal or screen.
 */
export const showSuccessAfter = (milliseconds: number, message: string) =>
  void setTimeout(() => showSuccess(message), milliseconds);

/** Shown if the basket has changed since the patient last saw it, for example on another phone. */
export const basketChangedMessage = 'Your basket has changed. Please check it.';
