/**
 * The notification that opened the app, if any. `handling` settles when the route to the notification's screen is in
 * the navigation queue. If a link has opened the app too, the link waits for `handling`, because the notification's
 * screen comes first.
 */
export const initialNotification: { handling: Promise<unknown> } = { handling: Promise.resolve() };
