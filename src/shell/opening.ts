/** Settles once the notification that opened the app, if any, has asked for its screen: it goes before a link. */
export const openingNotification: { routed: Promise<unknown> } = { routed: Promise.resolve() };
