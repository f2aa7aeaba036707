import { mkdirSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';

declare const phoneStoragePath: string;

/** Creates a file in the simulated phone's storage. Returns the file's URL. */
export function writePhoneFile(path: string, content = path): string {
  const fullPath = join(phoneStoragePath, path);
  mkdirSync(dirname(fullPath), { recursive: true });
  writeFileSync(fullPath, content);
  return `file://${fullPath}`;
}
