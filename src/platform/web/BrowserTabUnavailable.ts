/** Thrown if the phone has no browser that can show a page over the app, or if the browser has blocked the new tab. */
export class BrowserTabUnavailable extends Error {}
