import { holdsApp } from './features/web.ts';
import { endWith, greet, startSandbox } from './start.ts';

const { WEB_BUILD } = process.env;

try {
  if (WEB_BUILD && !holdsApp(WEB_BUILD)) {
    throw new Error(`The setting WEB_BUILD names no built app: "${WEB_BUILD}".`);
  }
  const sandbox = await startSandbox();
  console.log(`Tessaline runs at ${sandbox.origin('app')}`);
  greet(sandbox);
} catch (failure) {
  endWith(failure);
}
