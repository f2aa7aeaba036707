/**
 * Resolves when the app has handled the notification that started it, or has found that there is none. The app follows
 * its initial link only after that, so that the notification's screen opens first.
 */
export const initialNotificationHandling: { current: Promise<unknown> } = { current: Promise.resolve() };
