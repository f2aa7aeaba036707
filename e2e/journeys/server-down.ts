import type { JourneyContext } from '../journey.ts';
import { createBasicSteps } from '../steps/basics.ts';

/**
 * While the server is down, the app still shows the list of consultations. When the server is up again, the app can
 * refresh the list.
 */
export default async function refreshWithoutServer(journey: JourneyContext) {
  const { page, sandboxServer, sandbox, beginStep, startSignedIn, takeScreenshot } = journey;
  const { waitForText } = createBasicSteps(page);
  const consultationStatus = 'Your confirmation needed';
  const pullToRefresh = async () => {
    await page.mouse.move(180, 260);
    await page.mouse.down();
    await page.mouse.move(180, 460);
    await page.mouse.up();
  };
  // The app sends this request whenever the patient refreshes the list.
  const isAccountRequest = (request: { url: () => string }) => request.url().endsWith('/api/patient/account');

  beginStep('The patient opens the list of consultations');
  await startSignedIn(await sandbox.createAccount());
  await page.getByRole('link', { name: 'View All' }).first().click();
  await waitForText(consultationStatus);

  beginStep('The server goes down, and the patient refreshes the list, which stays visible');
  await sandboxServer.stop();
  await Promise.all([page.waitForEvent('requestfailed', isAccountRequest), pullToRefresh()]);
  await page.getByRole('progressbar').waitFor({ state: 'detached' });
  await waitForText(consultationStatus);
  await takeScreenshot('1-list');

  beginStep('The server is up again, and the patient can refresh the list');
  await sandboxServer.start(sandboxServer.port);
  await Promise.all([page.waitForEvent('requestfinished', isAccountRequest), pullToRefresh()]);
}
