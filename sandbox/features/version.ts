import type { Sandbox } from '../sandbox.ts';

/** The newest version of the app that the back end knows; an older app has to be updated. */
export function version(sandbox: Sandbox) {
  let newest = 20250731;
  sandbox.host('api').get('/api/version', (call) => call.json({ version: newest }));
  sandbox.control.post('/version', async (call) => {
    newest = (await call.req.json<{ version: number }>()).version;
    return call.json({});
  });
}
