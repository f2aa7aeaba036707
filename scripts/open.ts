// Opens one screen in a browser window of a phone's size, signed in to an account with sample data:
// npm run open -- profile/vaccineschedule
import { openBrowser, phoneOptions } from '../e2e/browser.ts';
import { exitWithMessage, startSandbox } from '../sandbox/start.ts';
import { startBundler } from './bundler.ts';

const [screenName] = process.argv.slice(2);
if (!screenName) {
  exitWithMessage('Add the route name of a screen, or the type of a form: npm run open -- profile/vaccineschedule');
}

/** The URL of the app while `npm run dev` is running. */
const devServerURL = 'http://localhost:8081';

/** Checks whether the bundler of this app runs at the URL: only this bundler redirects "settings.js". */
async function isBundlerRunning(url: string): Promise<boolean> {
  try {
    const { status } = await fetch(`${url}/settings.js`, { redirect: 'manual' });
    return status === 307;
  } catch {
    return false;
  }
}

/** Starts the app on its own port, and returns the app's URL. */
async function startApp(): Promise<string> {
  const sandbox = await startSandbox();
  // Each running sandbox has its own port, so the port of its bundler is unique too.
  const port = sandbox.port + 4000;
  startBundler(sandbox, '--port', `${port}`);
  const url = `http://localhost:${port}`;
  while (!(await isBundlerRunning(url))) await new Promise((resolve) => setTimeout(resolve, 300));
  return url;
}

try {
  const appURL = (await isBundlerRunning(devServerURL)) ? devServerURL : await startApp();
  const browser = await openBrowser(false);
  const page = await browser.newPage(phoneOptions);
  page.once('close', () => process.exit());
  // The first request starts the bundling, which can take longer than the default timeout.
  await page.goto(`${appURL}/?open=${encodeURIComponent(screenName)}`, { timeout: 0 });
} catch (error) {
  exitWithMessage(error);
}
