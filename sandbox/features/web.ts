import { existsSync } from 'node:fs';
import { resolve } from 'node:path';
import { serveStatic } from '@hono/node-server/serve-static';

import type { Sandbox } from '../sandbox.ts';
import { createSettings } from '../settings.ts';

/** Checks whether a folder contains a complete build. The build creates the folder "pdfjs" last. */
export const containsWebBuild = (folder: string) => existsSync(`${folder}/pdfjs`);

/** Serves the web app, with settings that send all its requests to this sandbox. */
export function webAppFeature(sandbox: Sandbox) {
  const routes = sandbox.host('app');
  routes.get('/settings.js', (context) => {
    context.header('content-type', 'text/javascript');
    context.header('cache-control', 'no-store');
    return context.body(`globalThis.tessalineSettings = ${JSON.stringify(createSettings(sandbox))};`);
  });

  const buildFolder = resolve(sandbox.webBuild);
  if (!existsSync(`${buildFolder}/index.html`)) {
    routes.get('*', (context) =>
      context.text(`The web app is not in ${buildFolder}. Build it with "npm run web".`, 404),
    );
    return;
  }
  routes.use(serveStatic({ root: buildFolder }));
  // All other paths belong to screens of the app. Return the app, which then opens the screen.
  routes.get('*', serveStatic({ path: `${buildFolder}/index.html` }));
}
