import { toISO } from '../clock.ts';
import type { Sandbox } from '../sandbox.ts';

// A GET route answers HEAD as well.
export function time(sandbox: Sandbox) {
  sandbox.host('api').get('/api/time', (call) => call.json({ now: toISO(sandbox.clock.now()) }));
}
