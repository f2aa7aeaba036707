import type { Page } from 'playwright-core';

import { createSignedInState, startApp } from '../../e2e/startApp.ts';
import { recordStoreFeature } from '../../sandbox/features/records/RecordStore.ts';
import {
  createSandboxClient,
  type MeasureContext,
  measurePress,
  measureShortestDurations,
  type Result,
  runInNewPage,
  slowDownProcessor,
  waitForIdleNetwork,
} from '../measure.ts';

const oneWeek = 7 * 86_400_000;

/** Measures how long the baby book's dashboard and a growth chart with 100 weekly measurements take to open. */
export async function measure({ browser, appSandbox }: MeasureContext): Promise<Result[]> {
  const sandbox = createSandboxClient(appSandbox);
  await sandbox.post('/flags', { app_vxbabybook: true });
  const account = await sandbox.createAccount({ babies: true });
  const token = account.records.babies[0]?.token ?? '';
  await sandbox.post(`/babybook/${token}/clear`);
  for (let weeksAgo = 1; weeksAgo <= 100; weeksAgo += 1) {
    const day = new Date(appSandbox.clock.now() - weeksAgo * oneWeek).toISOString().slice(0, 10);
    const height = 0.89 - weeksAgo / 350;
    const weight = 13 - weeksAgo / 14;
    await sandbox.post(`/babybook/${token}/measurements`, { day, height, weight });
  }

  const selectedBabyID = `${appSandbox.getFeature(recordStoreFeature).find(token)?.patientid}_${token}`;
  const savedState = { ...createSignedInState(account), BabyBook: { selectedBabyID } };

  const measureButton = (buttonName: RegExp, text: string, openScreen?: (page: Page) => Promise<void>) =>
    runInNewPage(browser, async (page) => {
      await startApp(page, appSandbox.getOrigin('app'), savedState);
      await openScreen?.(page);
      const button = page.getByRole('button', { name: buttonName });
      await button.waitFor();
      await waitForIdleNetwork(page);
      await slowDownProcessor(page);
      return measurePress(button, { text });
    });

  const dashboardButton = /^View Health Records$/i;
  const heightButton = /^Height.*cm/;
  const openDashboard = (page: Page) => page.getByRole('button', { name: dashboardButton }).click();
  const durations = await measureShortestDurations({
    dashboard: () => measureButton(dashboardButton, 'Mia Reyes'),
    chart: () => measureButton(heightButton, 'Age (months)', openDashboard),
  });
  await sandbox.post('/flags', { app_vxbabybook: false });

  return [
    {
      description: 'Open the dashboard of the baby book',
      value: durations.dashboard,
      budget: 100,
      failureThreshold: 150,
      unit: 'ms',
    },
    { description: 'Open a growth chart with 100 measurements', value: durations.chart, budget: 200, unit: 'ms' },
  ];
}
