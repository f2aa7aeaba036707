import { mkdirSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';

declare const phoneDisk: string;

/** Puts a file on the phone's disk, under the name that a package gives it, and tells its address. */
export function writePhoneFile(path: string, content = path): string {
  const file = join(phoneDisk, path);
  mkdirSync(dirname(file), { recursive: true });
  writeFileSync(file, content);
  return `file://${file}`;
}
