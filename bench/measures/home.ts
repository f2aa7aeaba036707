import type { Page } from 'playwright-core';

import { phone } from '../../e2e/browser.ts';
import { goTo } from '../../e2e/goTo.ts';
import { createSignedInState, startApp } from '../../e2e/startApp.ts';
import { controlClient } from '../../sandbox/controlClient.ts';
import { allFeaturesOn, getDefaultFlags } from '../../sandbox/features/flags.ts';
import { onDemandRequests } from '../../sandbox/features/onDemand/requests.ts';
import { createRecordBook } from '../../sandbox/features/records/RecordBook.ts';
import { findDoctor } from '../../sandbox/samples/doctors.ts';
import { countDrawings } from '../drawings.ts';
import { savedOn } from '../longStandingAccount.ts';
import { type Bench, best, onPhone, type Result, settle, slowDown, startOf, timeToOpen } from '../measure.ts';

/** Home with all its cards and a reservation that counts down: its start, the way back to it, and what goes on in it. */
export async function measure({ browser, app, empty }: Bench): Promise<Result[]> {
  const control = controlClient((...call) => app.ask(...call));
  const app_vxhmodirect = { ...allFeaturesOn.app_vxhmodirect, DemoList: { zirarira: true } };
  await control.post('/flags', { ...getDefaultFlags(app), app_vxhmodirect });
  await control.post('/directory/available', { usertag: 'rvillare' });
  const account = await control.newAccount({ babies: true });
  const doctor = findDoctor('rvillare');
  const patient = app.use(createRecordBook).find(account.records.own.token)?.patient;
  if (!doctor || !patient) throw new Error('A sample is gone.');
  const { id: sessionID } = app.use(onDemandRequests).reserve({
    accountid: account.accountid,
    doctor,
    patient,
    campaignid: 'ondemandvideoconsult-internal',
    reason: 'Dizzy since this morning',
    fee: { subtotal: 800, service_charge: 50 },
  });

  const atHome = async (page: Page, state: Bench['saved']) => {
    await startApp(page, app.origin('app'), state);
    for (const card of ['Rera Doduva', 'Request Accepted', 'MyFreeStyle Program', 'Video you might have missed'])
      await page.getByText(card).first().waitFor();
    await page.getByTestId('faces').waitFor();
    await page.getByRole('timer').waitFor();
    await settle(page);
  };
  const tab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true });

  const page = await browser.newPage(phone);
  await countDrawings(page, "fiber.child?.memoizedProps?.role === 'timer'");
  await atHome(page, createSignedInState(account));
  if (!(await page.evaluate('redrawn'))) throw new Error('No drawing was seen at all.');
  const saved = await savedOn(page);
  const inBanner = await drawnByTick(page);
  await goTo(page, 'OnDemand/StatusPage', { sessionID });
  await page.getByRole('heading', { name: 'Complete Your Payment' }).waitFor();
  await settle(page);
  const onItsPage = await drawnByTick(page);
  await page.getByRole('button', { name: 'Back' }).click();
  await tab(page, 'Doctors').click();
  await tab(page, 'Search').click();
  await page.getByRole('button', { name: 'General Care' }).waitFor();
  await tab(page, 'Home').click();
  await page.getByRole('button', { name: /Reproductive Wellness/ }).dispatchEvent('click');
  await page.getByRole('button', { name: 'View Profile' }).first().waitFor();
  await goTo(page, 'Flow__Accounts/AccountProfile');
  await settle(page);
  const moving = await movingOutOfSight(page);
  await page.context().close();

  const times = await best({
    empty: startOf(browser, empty, 'An empty app'),
    start: startOf(browser, app, 'Request Accepted', saved),
    back: () =>
      onPhone(browser, async (page) => {
        await atHome(page, saved);
        await tab(page, 'Account').click();
        await settle(page);
        await slowDown(page);
        return timeToOpen(tab(page, 'Home'), 'Home', '[role=tab][aria-label=Home][aria-selected=true]');
      }),
  });
  await control.delete('/flags');
  return [
    {
      what: 'Start to Home with all its cards, next to an empty app',
      measured: times.start / times.empty,
      budget: 1.5,
      limit: 2.4,
      unit: 'times',
    },
    { what: 'Go back to it from another tab', measured: times.back, budget: 100, unit: 'ms' },
    { what: 'Components that the banner’s countdown draws beside its digits', measured: inBanner, budget: 0 },
    { what: 'The same on the reservation’s page', measured: onItsPage, budget: 0 },
    { what: 'Things that move on covered screens', measured: moving, budget: 0 },
  ];
}

/** The fewest of some seconds, since a poll's reply may fall into one of them. */
async function drawnByTick(page: Page): Promise<number> {
  const timer = page.getByRole('timer');
  const nextTick = async () => timer.filter({ hasNotText: await timer.innerText() }).waitFor();
  const counts: number[] = [];
  await nextTick();
  while (counts.length < 3) {
    await page.evaluate('redrawn = 0');
    await nextTick();
    counts.push(await page.evaluate<number>('redrawn'));
  }
  return Math.min(...counts);
}

/** Those that the browser moves, and those whose style a script writes; a wobble rests for a while between rounds. */
const movingOutOfSight = (page: Page) =>
  page.evaluate(async () => {
    const running = document.getAnimations().filter(({ playState }) => playState === 'running');
    const moved = new Set(running.map(({ effect }) => (effect as KeyframeEffect).target));
    new MutationObserver((changes) => {
      for (const { target } of changes) moved.add(target as Element);
    }).observe(document.body, { subtree: true, attributeFilter: ['style'] });
    await new Promise((resolve) => setTimeout(resolve, 3000));
    return [...moved].filter((element) => !element?.checkVisibility()).length;
  });
