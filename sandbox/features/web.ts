import { existsSync } from 'node:fs';
import { resolve } from 'node:path';
import { serveStatic } from '@hono/node-server/serve-static';

import type { Sandbox } from '../sandbox.ts';
import { createSettings } from '../settings.ts';

/** Whether a whole build lies there: it makes the folder of the PDF viewer last. */
export const containsWebBuild = (folder: string) => existsSync(`${folder}/pdfjs`);

/** Serves the built app, with the settings that point it at this sandbox. */
export function web(sandbox: Sandbox) {
  const app = sandbox.host('app');
  app.get('/settings.js', (call) => {
    call.header('content-type', 'text/javascript');
    call.header('cache-control', 'no-store');
    return call.body(`globalThis.tessalineSettings = ${JSON.stringify(createSettings(sandbox))};`);
  });

  const root = resolve(sandbox.webBuild);
  if (!existsSync(`${root}/index.html`)) {
    app.get('*', (call) => call.text(`No built app in ${root}: "npm run web" makes one.`, 404));
    return;
  }
  app.use(serveStatic({ root }));
  app.get('*', serveStatic({ path: `${root}/index.html` }));
}
