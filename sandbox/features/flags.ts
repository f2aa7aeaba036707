import type { Sandbox } from '../sandbox.ts';

/** The flag service. It defines a flag once somebody has set it; until then the app keeps its own value. */
export function flags(sandbox: Sandbox) {
  const values = new Map<string, unknown>();

  sandbox.host('flags').get('/api/features/:key', (call) => {
    const features = Object.fromEntries([...values].map(([name, defaultValue]) => [name, { defaultValue }]));
    return call.json({ status: 200, features, dateUpdated: new Date(sandbox.clock.now()).toISOString() });
  });
  /** As in `{ app_newhpcoupon: true }`; the other flags stay. */
  sandbox.control.post('/flags', async (call) => {
    const given = await call.req.json<Record<string, unknown>>();
    for (const [name, value] of Object.entries(given)) values.set(name, value);
    return call.json({});
  });
  sandbox.control.delete('/flags', (call) => {
    values.clear();
    return call.json({});
  });
}
