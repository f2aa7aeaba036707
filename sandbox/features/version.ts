import { HTTPException } from 'hono/http-exception';

import { parseBody } from '../requestBody.ts';
import type { Sandbox } from '../sandbox.ts';

/** The newest version of the app that the back end knows; an older app has to be updated. */
export function version(sandbox: Sandbox) {
  let newest = 20250731;
  sandbox.host('api').get('/api/version', (call) => call.json({ version: newest }));
  sandbox.control.post(
    '/version',
    'The back end knows this `version`, as in 20250732; an older app is blocked.',
    async (call) => {
      const { version } = await parseBody(call);
      if (typeof version !== 'number') throw new HTTPException(400, { message: 'The version must be a number.' });
      newest = version;
      return call.json({});
    },
  );
}
