import type { Page } from 'playwright-core';

import { createSignedInState, startApp } from '../../e2e/startApp.ts';
import { controlClient } from '../../sandbox/controlClient.ts';
import { createRecordBook } from '../../sandbox/features/records/RecordBook.ts';
import { type Bench, best, onPhone, type Result, settle, slowDown, timeToOpen } from '../measure.ts';

const week = 7 * 86_400_000;

/** The dashboard from the card on Home, and a chart of a hundred weekly measurements. */
export async function measure({ browser, app }: Bench): Promise<Result[]> {
  const control = controlClient((...call) => app.ask(...call));
  await control.post('/flags', { app_vxbabybook: true });
  const account = await control.newAccount({ babies: true });
  const token = account.records.babies[0]?.token ?? '';
  await control.post(`/babybook/${token}/clear`);
  for (let weeks = 1; weeks <= 100; weeks += 1) {
    const day = new Date(app.clock.now() - weeks * week).toISOString().slice(0, 10);
    await control.post(`/babybook/${token}/measurements`, { day, height: 0.89 - weeks / 350, weight: 13 - weeks / 14 });
  }

  const selectedBabyID = `${app.use(createRecordBook).find(token)?.patientid}_${token}`;

  const opening = (reach: (page: Page) => Promise<void>, name: RegExp, text: string) => () =>
    onPhone(browser, async (page) => {
      await startApp(page, app.origin('app'), { ...createSignedInState(account), BabyBook: { selectedBabyID } });
      await reach(page);
      const button = page.getByRole('button', { name });
      await button.waitFor();
      await settle(page);
      await slowDown(page);
      return timeToOpen(button, text);
    });

  const records = /^View Health Records$/i;
  const { dashboard, chart } = await best({
    dashboard: opening(async () => {}, records, 'Mia Reyes'),
    chart: opening((page) => page.getByRole('button', { name: records }).click(), /^Height.*cm/, 'Age (months)'),
  });
  await control.post('/flags', { app_vxbabybook: false });

  return [
    { what: "Open the baby book's dashboard", measured: dashboard, budget: 100, limit: 150, unit: 'ms' },
    { what: 'Draw a growth chart of 100 measurements', measured: chart, budget: 200, unit: 'ms' },
  ];
}
