// Shows one screen, signed in and with sample data, in a window of a phone's size: npm run open -- profile/vaccineschedule
import { openBrowser, phone } from '../e2e/browser.ts';
import { exitWithMessage, startSandbox } from '../sandbox/start.ts';
import { startBundler } from './bundler.ts';

const [route] = process.argv.slice(2);
if (!route) exitWithMessage('Name a screen by its route, or a form: npm run open -- profile/vaccineschedule');

/** Where `npm run dev` serves the app, if it runs. */
const running = 'http://localhost:8081';

/** It sends whoever asks for the settings on to its sandbox. */
const answers = (address: string) =>
  fetch(`${address}/settings.js`, { redirect: 'manual' }).then(
    ({ status }) => status === 307,
    () => false,
  );

async function serve(): Promise<string> {
  const sandbox = await startSandbox();
  const port = sandbox.port + 4000;
  startBundler(sandbox, '--port', `${port}`);
  const address = `http://localhost:${port}`;
  while (!(await answers(address))) await new Promise((resolve) => setTimeout(resolve, 300));
  return address;
}

try {
  const address = (await answers(running)) ? running : await serve();
  const browser = await openBrowser(false);
  const page = await browser.newPage(phone);
  page.once('close', () => process.exit());
  // The first bundle takes its time.
  await page.goto(`${address}/?open=${encodeURIComponent(route)}`, { timeout: 0 });
} catch (failure) {
  exitWithMessage(failure);
}
