import { fileURLToPath } from 'node:url';
import { serveStatic } from '@hono/node-server/serve-static';

import type { Sandbox } from '../sandbox.ts';

/** The file host. What lies in the folder "samples" is served under /samples. */
export function files(sandbox: Sandbox) {
  sandbox.host('files').get('/samples/*', serveStatic({ root: fileURLToPath(new URL('..', import.meta.url)) }));
  return {
    /** The address of a sample file, such as "prescription.pdf". */
    sample: (name: string) => `${sandbox.origin('files')}/samples/${name}`,
  };
}
