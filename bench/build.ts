import { execFileSync } from 'node:child_process';
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { resolve } from 'node:path';

const webBuild = process.env.WEB_BUILD ?? 'dist';

type Build = { entry: string; isDevelopment?: boolean };

/** Builds another entry, or another kind of build, into the same page as the real app; gives its folder. */
export function build(name: string, { entry, isDevelopment = false }: Build): string {
  const folder = `${resolve(webBuild)}-bench/${name}`;
  mkdirSync(folder, { recursive: true });
  const options = ['--platform', 'web', '--dev', String(isDevelopment), '--entry-file', entry];
  execFileSync('expo', ['export:embed', ...options, '--bundle-output', `${folder}/app.js`], { stdio: 'ignore' });
  const page = readFileSync(`${webBuild}/index.html`, 'utf8');
  // A build may come in several files, and this one is whole.
  const [ownCode] = page.match(/(<script src="\/_expo[^>]*><\/script>)+/) ?? [''];
  writeFileSync(`${folder}/index.html`, page.replace(ownCode, '<script src="/app.js" defer></script>'));
  return folder;
}
