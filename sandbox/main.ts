import { existsSync } from 'node:fs';

import { endWith, greet, startSandbox } from './start.ts';

const { WEB_BUILD } = process.env;

try {
  // The folder that a build makes last.
  if (WEB_BUILD && !existsSync(`${WEB_BUILD}/pdfjs`)) {
    throw new Error(`The setting WEB_BUILD names no built app: "${WEB_BUILD}".`);
  }
  const sandbox = await startSandbox();
  console.log(`Tessaline runs at ${sandbox.origin('app')}`);
  greet(sandbox);
} catch (failure) {
  endWith(failure);
}
