/**
 * Resolves when the app has handled the notification that started it, if there is one. The app waits for this promise
 * before it follows its initial link.
 */
export const initialNotificationHandling: { current: Promise<unknown> } = { current: Promise.resolve() };
