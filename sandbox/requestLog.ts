import type { MiddlewareHandler } from 'hono';

import type { LoggedRequest } from './controlTypes.ts';
import { findHost } from './hosts.ts';

const maxLoggedRequests = 1000;

/** Replaces the codes of gift cards in a URL: anyone who knows a code can spend the card. */
const hideGiftCardCodes = (url: string) => url.replace(/(\/giftcards\/|[?&]redeem_code=)[^/&]+/g, '$1CODE');

/**
 * The network requests that the app has sent, oldest first. Tests check which requests were sent, how often, and with
 * which credential.
 */
export class RequestLog {
  private requests: LoggedRequest[] = [];

  readonly logRequest: MiddlewareHandler = async ({ req }, next) => {
    // Browsers send preflight requests on their own, so the log leaves them out.
    const isPreflight = req.method === 'OPTIONS';
    if (!isPreflight) {
      this.requests.push({
        host: findHost(req.url),
        method: req.method,
        path: hideGiftCardCodes(req.path),
        query: hideGiftCardCodes(new URL(req.url).search),
        authorization: req.header('authorization'),
        contentType: req.header('content-type'),
      });
      if (this.requests.length > maxLoggedRequests) this.requests.shift();
    }
    await next();
  };

  findByPathStart(pathStart: string): LoggedRequest[] {
    return this.requests.filter(({ path }) => path.startsWith(pathStart));
  }

  clear(): void {
    this.requests = [];
  }
}
