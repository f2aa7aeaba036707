import { existsSync, readdirSync } from 'node:fs';

/** The files that the command names, or all of the folder, without their endings. One from elsewhere keeps its path. */
export function getRequestedFiles(kind: string, folder: URL): string[] {
  const known = readdirSync(folder).map((file) => file.replace('.ts', ''));
  const wanted = process.argv.slice(2);
  const unknown = wanted.find((name) => !known.includes(name) && !(name.endsWith('.ts') && existsSync(name)));
  if (unknown) exitWithMessage(new Error(`There is no ${kind} "${unknown}". There are: ${known.join(', ')}.`));
  return wanted.length ? wanted : known;
}

/** Whoever named something wrong needs the sentence, not the stack. */
export function exitWithMessage({ message }: Error): never {
  console.error(message);
  process.exit(1);
}
