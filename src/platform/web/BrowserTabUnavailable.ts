/** There is nothing that shows a page over the app: the phone has no browser for it, or the browser allows no new tab. */
export class BrowserTabUnavailable extends Error {}
