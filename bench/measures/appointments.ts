import { createSignedInState, startApp } from '../../e2e/startApp.ts';
import { type Bench, onSlowPhone, type Result } from '../measure.ts';

/** With 100 patient records and none of their appointments known: from the last reply to the finished lists. */
export async function measure({ browser, app, account }: Bench): Promise<Result[]> {
  const measured = await onSlowPhone(browser, async (page) => {
    let lastReply = 0;
    page.on('response', (reply) => {
      if (reply.url().includes('/api/appointments')) lastReply = Date.now();
    });
    await startApp(page, app.origin('app'), createSignedInState(account));
    await page.getByRole('heading', { name: 'Consultations', exact: true }).waitFor();
    await page.getByRole('progressbar').waitFor({ state: 'detached', timeout: 60_000 });
    return Date.now() - lastReply;
  });
  return [{ what: 'List the appointments of 100 records', measured, budget: 2000, unit: 'ms' }];
}
