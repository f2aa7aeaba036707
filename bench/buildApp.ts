import { execFileSync } from 'node:child_process';
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { resolve } from 'node:path';

const webBuild = process.env.WEB_BUILD ?? 'dist';

type BuildOptions = {
  entryFile: string;
  isDevelopment?: boolean;
};

/** Builds a web app that starts with `entryFile`, and returns the folder of the build. */
export function buildApp(name: string, { entryFile, isDevelopment = false }: BuildOptions): string {
  // `resolve` turns "dist/" into "dist".
  const folder = `${resolve(webBuild)}-bench/${name}`;
  mkdirSync(folder, { recursive: true });
  const options = ['--platform', 'web', '--dev', String(isDevelopment), '--entry-file', entryFile];
  execFileSync('expo', ['export:embed', ...options, '--bundle-output', `${folder}/app.js`], { stdio: 'ignore' });

  const htmlPage = readFileSync(`${webBuild}/index.html`, 'utf8');
  const allScriptsOfRealApp = /(<script src="\/_expo[^>]*><\/script>)+/;
  writeFileSync(`${folder}/index.html`, htmlPage.replace(allScriptsOfRealApp, '<script src="/app.js" defer></script>'));
  return folder;
}
