import { toISO } from '../clock.ts';
import type { Sandbox } from '../sandbox.ts';

/**
 * Adds the route that returns the server's time. The app also sends HEAD requests to this route, to check its
 * connection.
 */
export function timeFeature(sandbox: Sandbox) {
  sandbox.host('api').get('/api/time', (context) => context.json({ now: toISO(sandbox.clock.now()) }));
}
