import { toISO } from '../clock.ts';
import type { Sandbox } from '../sandbox.ts';

/** Returns the server's time. The app also sends HEAD requests to check the connection. Hono handles them with this route. */
export function time(sandbox: Sandbox) {
  sandbox.host('api').get('/api/time', (context) => context.json({ now: toISO(sandbox.clock.now()) }));
}
