import { HTTPException } from 'hono/http-exception';

import { parseBody } from '../requestBody.ts';
import type { Sandbox } from '../sandbox.ts';

/** Adds the route that returns the required version of the app. Patients must update an older app. */
export function versionFeature(sandbox: Sandbox) {
  let requiredVersion = 20250731;
  sandbox.host('api').get('/api/version', (context) => context.json({ version: requiredVersion }));
  sandbox.control.post(
    '/version',
    'The back end requires this `version` of the app, such as 20250732. Older apps are blocked.',
    async (context) => {
      const { version: newVersion } = await parseBody(context);
      if (typeof newVersion !== 'number') throw new HTTPException(400, { message: 'The version must be a number.' });
      requiredVersion = newVersion;
      return context.json({});
    },
  );
}
