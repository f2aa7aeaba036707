import { containsWebBuild } from './features/web.ts';
import { exitWithMessage, printURLs, startSandbox } from './start.ts';

const { WEB_BUILD } = process.env;

try {
  if (WEB_BUILD && !containsWebBuild(WEB_BUILD)) {
    throw new Error(`The folder in the setting WEB_BUILD does not contain the built app: "${WEB_BUILD}".`);
  }
  const sandbox = await startSandbox();
  console.log(`Tessaline runs at ${sandbox.getOrigin('app')}`);
  printURLs(sandbox);
} catch (error) {
  exitWithMessage(error);
}
