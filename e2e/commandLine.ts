import { existsSync, readdirSync } from 'node:fs';

/**
 * Returns the end-to-end tests or benchmarks on the command line: names such as "sign-in", or paths of other files. By
 * default, returns the names of all files in `folder`.
 */
export function getRequestedNames(fileType: string, folder: URL): string[] {
  const availableNames = readdirSync(folder).map((file) => file.replace('.ts', ''));
  const requestedNames = process.argv.slice(2);
  if (!requestedNames.length) return availableNames;

  const isAvailable = (name: string) => availableNames.includes(name) || (name.endsWith('.ts') && existsSync(name));
  const unknownName = requestedNames.find((name) => !isAvailable(name));
  if (unknownName) {
    exitWithMessage(new Error(`There is no ${fileType} "${unknownName}". There are: ${availableNames.join(', ')}.`));
  }
  return requestedNames;
}

/** Prints an error without its stack, for errors that the user of the command can correct. */
export function exitWithMessage({ message }: Error): never {
  console.error(message);
  process.exit(1);
}
