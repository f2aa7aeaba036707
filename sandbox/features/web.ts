import { existsSync } from 'node:fs';
import { serveStatic } from '@hono/node-server/serve-static';

import type { Sandbox } from '../sandbox.ts';
import { settingsFor } from '../settings.ts';

/** Serves the built app, with the settings that point it at this sandbox. */
export function web(sandbox: Sandbox) {
  const app = sandbox.host('app');
  app.get('/settings.js', (call) => {
    call.header('content-type', 'text/javascript');
    call.header('cache-control', 'no-store');
    return call.body(`globalThis.tessalineSettings = ${JSON.stringify(settingsFor(sandbox))};`);
  });
  const root = process.env.WEB_BUILD ?? 'dist';
  if (!existsSync(`${root}/index.html`)) return;
  app.use(serveStatic({ root }));
  app.get('*', serveStatic({ path: `${root}/index.html` }));
}
