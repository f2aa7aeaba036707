import { tellSuccess } from '@/core/snackbar/tell';

/** For a success that closes a modal or a screen: the message waits for what lies below. */
export const tellSuccessAfter = (milliseconds: number, message: string) =>
  void setTimeout(() => tellSuccess(message), milliseconds);

/** From another phone, or by something that arrived late. */
export const basketChanged = 'Your basket has changed. Please check it.';
