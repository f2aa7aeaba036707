/*
 * Measures two effects of an incoming call: how soon it becomes visible, and how many components
 * outside the call's own screen render while the patient uses its buttons. Both parts sign in
 * through `openHome` and trigger the call with the function it returns.
 */
import type { Page } from 'playwright-core';

import { createSignedInState, startApp } from '../../e2e/startApp.ts';
import {
  createSandboxClient,
  type MeasureContext,
  measureShortestDurations,
  type Result,
  runInNewPage,
  slowDownProcessor,
  waitForIdleNetwork,
} from '../measure.ts';
import { getRenderCount, resetRenderCount, startCountingRenders } from '../renderCount.ts';

/** In milliseconds. The navigation queue waits for this time before it opens a screen. */
const queueDelay = 300;

export async function measure({ browser, appSandbox }: MeasureContext): Promise<Result[]> {
  const sandbox = createSandboxClient(appSandbox);

  /** Opens Home. Returns a function that makes the doctor call the patient. */
  async function openHome(page: Page) {
    const account = await sandbox.createAccount();
    await startApp(page, appSandbox.getOrigin('app'), createSignedInState(account));
    await page.getByRole('heading', { name: 'Need a Doctor?' }).waitFor();
    await waitForIdleNetwork(page);
    return () => sandbox.post(`/sessions/${account.records.own.token}`);
  }

  const measureIncomingCall = () =>
    runInNewPage(browser, async (page) => {
      const startCall = await openHome(page);
      await slowDownProcessor(page);
      // Don't await this yet, because the call only starts below. The expression stays false until
      // the text appears and then yields the time in the page. `Date.now()` can be compared with
      // the start time taken outside the page, while `performance.now()` has a different origin in
      // each process. A call started at 10,000 and visible at 10,450 gives 450 - 300 = 150 ms.
      const callVisibleTime = page.waitForFunction('document.body.textContent.includes("is calling...") && Date.now()');
      // Give `waitForFunction` time to start its checks in the page before the call arrives.
      await page.waitForTimeout(200);
      const startTime = Date.now();
      await startCall();
      return Number(await (await callVisibleTime).jsonValue()) - startTime - queueDelay;
    });
  const { incomingCallDelay } = await measureShortestDurations({ incomingCallDelay: measureIncomingCall });

  const renderedComponentCount = await runInNewPage(browser, async (page) => {
    const press = (name: string) => page.getByRole('button', { name, exact: true }).click();
    await page.context().grantPermissions(['camera', 'microphone']);
    await startCountingRenders(page, {
      isExcluded: (component) => component.memoizedProps?.route?.name === 'Flow__Calls/Conference',
    });
    const startCall = await openHome(page);
    await startCall();
    await press('Answer');
    await press('Sound: automatic');
    await waitForIdleNetwork(page);
    // The expected result is 0, which a counter that doesn't work would also return. Renders
    // before this point prove that it counts.
    if (!(await getRenderCount(page))) throw new Error('The page has not counted any rendered component.');
    await resetRenderCount(page);
    await press('Mute');
    await press('Turn camera off');
    // Renders that follow the presses with a delay, or that the running call causes, count too.
    await page.waitForTimeout(3000);
    return getRenderCount(page);
  });

  return [
    {
      description: 'Show an incoming call, without the delay of the queue',
      value: incomingCallDelay,
      budget: 200,
      unit: 'ms',
    },
    {
      description: 'Components that a call renders outside of its own screen',
      value: renderedComponentCount,
      budget: 0,
    },
  ];
}
