import type { IncomingMessage } from 'node:http';
import { setTimeout } from 'node:timers/promises';
import type { Context, MiddlewareHandler } from 'hono';

import type { Fault } from './controlTypes.ts';
import { findHost } from './hosts.ts';

type PendingFault = Fault & Required<Pick<Fault, 'host' | 'path' | 'times'>>;

/** The delays and errors that the sandbox simulates for the app's next requests. */
export class Faults {
  private pendingFaults: PendingFault[] = [];

  add(fault: Fault): void {
    this.pendingFaults.push({ host: 'api', path: '/', times: 1, ...fault });
  }

  /** Returns the number of future network requests that will be delayed or fail. */
  countRequests(): number {
    return this.pendingFaults.reduce((sum, { times }) => sum + times, 0);
  }

  clear(): void {
    this.pendingFaults = [];
  }

  /** Returns the first fault that matches a request. A fault with `times: 3` is returned for three requests. */
  takeFault(method: string, url: string): Fault | undefined {
    const host = findHost(url);
    const { pathname } = new URL(url);
    const matchingFault = this.pendingFaults.find(
      (fault) => fault.host === host && matchesPath(fault.path, pathname) && (fault.method ?? method) === method,
    );
    if (!matchingFault) return undefined;

    matchingFault.times -= 1;
    if (matchingFault.times <= 0) this.pendingFaults = this.pendingFaults.filter((fault) => fault !== matchingFault);
    return matchingFault;
  }
}

const matchesPath = (faultPath: string, requestPath: string) =>
  faultPath === requestPath || (faultPath.endsWith('/') && requestPath.startsWith(faultPath));

/** Creates a middleware that simulates a slow or failing network for all requests that match one of the `faults`. */
export const applyFaults =
  (faults: Faults): MiddlewareHandler =>
  async (context, next) => {
    // Browsers send preflight requests on their own. A fault is only meant for a request of the app itself.
    const isPreflight = context.req.method === 'OPTIONS';
    const fault = isPreflight ? undefined : faults.takeFault(context.req.method, context.req.url);
    if (!fault) return next();

    if (fault.delay) await setTimeout(fault.delay, undefined, { ref: false });
    if (fault.status === 'drop') return dropConnection(context);
    if (fault.status === 'lost') {
      await next();
      if (!fault.body) return dropConnection(context);
      context.res = context.json(fault.body);
      return;
    }
    if (fault.status) return context.json(fault.body ?? {}, fault.status as 500);
    return next();
  };

/**
 * Closes the connection of a request after sending a text that is not a valid response. Without any data, browsers
 * would silently send the request again.
 */
function dropConnection(context: Context): Promise<never> {
  const { incoming } = context.env as { incoming: IncomingMessage };
  incoming.socket.end('cut off');
  // The promise stays pending, because the server must not send a response on the closed connection.
  return new Promise(() => {});
}
