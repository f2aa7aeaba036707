/**
 * The notification that opened the app, if any. `handling` settles when its route is in the navigation queue. A link
 * that opened the app waits for this, because the notification's screen comes first.
 */
export const initialNotification: { handling: Promise<unknown> } = { handling: Promise.resolve() };
