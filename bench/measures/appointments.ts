import { createSignedInState, startApp } from '../../e2e/startApp.ts';
import { type MeasureContext, type Result, runInSlowPage } from '../measure.ts';

/**
 * Signs in to an account with 100 patient records. Measures how long the app takes after the last response until it
 * shows all appointments.
 */
export async function measure({ browser, appSandbox, account }: MeasureContext): Promise<Result[]> {
  const listingDuration = await runInSlowPage(browser, async (page) => {
    let lastResponseTime = 0;
    page.on('response', (response) => {
      if (response.url().includes('/api/appointments')) lastResponseTime = Date.now();
    });
    await startApp(page, appSandbox.getOrigin('app'), createSignedInState(account));
    await page.getByRole('heading', { name: 'Consultations', exact: true }).waitFor();
    await page.getByRole('progressbar').waitFor({ state: 'detached', timeout: 60_000 });
    return Date.now() - lastResponseTime;
  });
  return [
    { description: 'List the appointments of 100 patient records', value: listingDuration, budget: 2000, unit: 'ms' },
  ];
}
