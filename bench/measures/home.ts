import type { Browser, Page } from 'playwright-core';

import { phoneOptions } from '../../e2e/browser.ts';
import { goTo } from '../../e2e/goTo.ts';
import { createSignedInState, startApp } from '../../e2e/startApp.ts';
import type { SampleAccount } from '../../sandbox/controlTypes.ts';
import { allFeaturesOn, getDefaultFlags } from '../../sandbox/features/flags.ts';
import { onDemandStoreFeature } from '../../sandbox/features/onDemand/onDemandRequests.ts';
import { recordStoreFeature } from '../../sandbox/features/records/RecordStore.ts';
import { findDoctor } from '../../sandbox/samples/doctors.ts';
import type { Sandbox } from '../../sandbox/sandbox.ts';
import { readSavedState } from '../longStandingAccount.ts';
import {
  createSandboxClient,
  type MeasureContext,
  measurePress,
  measureShortestDurations,
  measureStart,
  type Result,
  runInNewPage,
  type SavedState,
  slowDownProcessor,
  waitForIdleNetwork,
} from '../measure.ts';
import { getRenderCount, resetRenderCount, startCountingRenders } from '../renderCount.ts';

export async function measure({ browser, appSandbox, emptyAppSandbox }: MeasureContext): Promise<Result[]> {
  const sandbox = createSandboxClient(appSandbox);
  // If `DemoList` contains an insurer, Home shows the insurer's banner to patients without a health card.
  const app_vxhmodirect = { ...allFeaturesOn.app_vxhmodirect, DemoList: { zirarira: true } };
  await sandbox.post('/flags', { ...getDefaultFlags(appSandbox), app_vxhmodirect });
  await sandbox.post('/directory/available', { usertag: 'rvillare' });
  const account = await sandbox.createAccount({ babies: true });
  const sessionID = createReservation(appSandbox, account);

  const openHome = async (page: Page, savedState: SavedState) => {
    await startApp(page, appSandbox.getOrigin('app'), savedState);
    await waitForHome(page);
  };
  const activity = await measureActivity({
    browser,
    sessionID,
    openHome: (page) => openHome(page, createSignedInState(account)),
  });
  const { savedState } = activity;

  const measureReturn = () =>
    runInNewPage(browser, async (page) => {
      await openHome(page, savedState);
      await getTab(page, 'Account').click();
      await waitForIdleNetwork(page);
      await slowDownProcessor(page);
      const selectedHomeTab = '[role=tab][aria-label=Home][aria-selected=true]';
      return measurePress(getTab(page, 'Home'), { text: 'Home', selector: selectedHomeTab });
    });
  const durations = await measureShortestDurations({
    emptyApp: () => measureStart({ browser, sandbox: emptyAppSandbox, text: 'An empty app' }),
    start: () => measureStart({ browser, sandbox: appSandbox, text: 'Request Accepted', savedState }),
    return: measureReturn,
  });
  await sandbox.delete('/flags');

  return [
    {
      description: 'Start with all cards on Home, compared with an empty app',
      value: durations.start / durations.emptyApp,
      budget: 1.5,
      failureThreshold: 2.4,
      unit: 'times',
    },
    { description: 'Return to Home from another tab', value: durations.return, budget: 100, unit: 'ms' },
    {
      description: 'Other components that the countdown on Home renders',
      value: activity.rendersOnHome,
      budget: 0,
    },
    {
      description: 'Other components that the countdown of a reservation renders',
      value: activity.rendersOnReservationPage,
      budget: 0,
    },
    { description: 'Animated elements on covered screens', value: activity.hiddenAnimations, budget: 0 },
  ];
}

/** Reserves an online consultation that has to be paid within a few minutes. Returns its id. */
function createReservation(sandbox: Sandbox, account: SampleAccount): string {
  const doctor = findDoctor('rvillare');
  const patient = sandbox.getFeature(recordStoreFeature).find(account.records.own.token)?.patient;
  if (!doctor || !patient) throw new Error('The sandbox lacks the sample doctor or the sample patient.');
  const { id } = sandbox.getFeature(onDemandStoreFeature).reserve({
    accountid: account.accountid,
    doctor,
    patient,
    campaignid: 'ondemandvideoconsult-internal',
    reason: 'Dizzy since this morning',
    fee: { subtotal: 800, service_charge: 50 },
  });
  return id;
}

async function waitForHome(page: Page) {
  const cardTexts = ['Rera Doduva', 'Request Accepted', 'MyFreeStyle Program', 'Video you might have missed'];
  for (const text of cardTexts) await page.getByText(text).first().waitFor();
  await page.getByTestId('faces').waitFor();
  await page.getByRole('timer').waitFor();
  await waitForIdleNetwork(page);
}

const getTab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true });

type ActivityOptions = { browser: Browser; sessionID: string; openHome: (page: Page) => Promise<void> };

/**
 * Measures what the app does while the patient does nothing: how many components render when a countdown changes, and
 * how many elements are animated on hidden screens. Also returns the saved state.
 */
async function measureActivity({ browser, sessionID, openHome }: ActivityOptions) {
  const page = await browser.newPage(phoneOptions);
  // The countdown itself has to render every second, so don't count its renders.
  await startCountingRenders(page, { isExcluded: (fiber) => fiber.child?.memoizedProps?.role === 'timer' });
  await openHome(page);
  if (!(await getRenderCount(page))) throw new Error('The page has not counted any rendered component.');
  const savedState = await readSavedState(page);
  const rendersOnHome = await countRendersPerSecond(page);

  await goTo(page, 'OnDemand/StatusPage', { sessionID });
  await page.getByRole('heading', { name: 'Complete Your Payment' }).waitFor();
  await waitForIdleNetwork(page);
  const rendersOnReservationPage = await countRendersPerSecond(page);

  // Cover several screens with others. The animations on covered screens should stop.
  await page.getByRole('button', { name: 'Back' }).click();
  await getTab(page, 'Doctors').click();
  await getTab(page, 'Search').click();
  await page.getByRole('button', { name: 'General Care' }).waitFor();
  await getTab(page, 'Home').click();
  // This banner is animated, and Playwright's `click` would wait until it stands still.
  await page.getByRole('button', { name: /Reproductive Wellness/ }).dispatchEvent('click');
  await page.getByRole('button', { name: 'View Profile' }).first().waitFor();
  await goTo(page, 'Flow__Accounts/AccountProfile');
  await waitForIdleNetwork(page);
  const hiddenAnimations = await countHiddenAnimations(page);
  await page.context().close();
  return { savedState, rendersOnHome, rendersOnReservationPage, hiddenAnimations };
}

/**
 * Returns how many components render when the countdown changes. Uses the lowest of three values, because a response
 * can arrive at the same time and make other components render.
 */
async function countRendersPerSecond(page: Page): Promise<number> {
  const countdown = page.getByRole('timer');
  const waitForChange = async () => {
    const currentText = await countdown.innerText();
    await countdown.filter({ hasNotText: currentText }).waitFor();
  };
  const renderCounts: number[] = [];
  await waitForChange();
  while (renderCounts.length < 3) {
    await resetRenderCount(page);
    await waitForChange();
    renderCounts.push(await getRenderCount(page));
  }
  return Math.min(...renderCounts);
}

/** Counts the hidden elements that an animation or a script moves within three seconds. */
const countHiddenAnimations = (page: Page) =>
  page.evaluate(async () => {
    const runningAnimations = document.getAnimations().filter(({ playState }) => playState === 'running');
    const movingElements = new Set(runningAnimations.map(({ effect }) => (effect as KeyframeEffect).target));
    const observer = new MutationObserver((mutations) => {
      for (const { target } of mutations) movingElements.add(target as Element);
    });
    observer.observe(document.body, { subtree: true, attributeFilter: ['style'] });
    // Observe the page for a few seconds, because some animations pause before they repeat.
    await new Promise((resolve) => setTimeout(resolve, 3000));
    return [...movingElements].filter((element) => !element?.checkVisibility()).length;
  });
