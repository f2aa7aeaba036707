import type { MiddlewareHandler } from 'hono';

import type { Call } from './controlTypes.ts';
import { findHost } from './hosts.ts';

const kept = 1000;

/** Whoever knows the code of a gift card can spend it. */
const withoutCodes = (address: string) => address.replace(/(\/giftcards\/|[?&]redeem_code=)[^/&]+/g, '$1CODE');

/** The calls that came in, newest last, for tests that ask whether, how often and with which credential. */
export class CallLog {
  private calls: Call[] = [];

  readonly record: MiddlewareHandler = async ({ req }, next) => {
    // A preflight is the browser's own question, not a call of the app.
    if (req.method !== 'OPTIONS') {
      this.calls.push({
        host: findHost(req.url),
        method: req.method,
        path: withoutCodes(req.path),
        query: withoutCodes(new URL(req.url).search),
        authorization: req.header('authorization'),
        contentType: req.header('content-type'),
      });
      if (this.calls.length > kept) this.calls.shift();
    }
    await next();
  };

  /** Those to paths that begin so. */
  to(path: string): Call[] {
    return this.calls.filter((call) => call.path.startsWith(path));
  }

  clear(): void {
    this.calls = [];
  }
}
