import { toISO } from '../clock.ts';
import type { Sandbox } from '../sandbox.ts';

/**
 * Adds the route that returns the server's time. It also handles the HEAD requests with which the app checks its
 * connection.
 */
export function addTimeRoute(sandbox: Sandbox) {
  sandbox.host('api').get('/api/time', (context) => context.json({ now: toISO(sandbox.clock.now()) }));
}
