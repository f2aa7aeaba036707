import type { Page } from 'playwright-core';

import { goTo } from '../../e2e/goTo.ts';
import { createSignedInState, startApp } from '../../e2e/startApp.ts';
import { controlClient } from '../../sandbox/controlClient.ts';
import { type Bench, onPhone, type Result, settle, slowDown, timeToOpen } from '../measure.ts';

const count = 5000;

/** A chat of 5,000 stored messages: opening it, writing and reading in it, and what it leaves behind. */
export async function measure({ browser, app }: Bench): Promise<Result[]> {
  const control = controlClient((...call) => app.ask(...call));
  const account = await control.newAccount({ more: 1 });
  const token = account.records.more[0]?.token;
  await control.post(`/records/${token}/messages/history`, { count });
  const messages = await control.get(`/records/${token}/messages`);
  const results: Result[] = [];

  await onPhone(browser, async (page) => {
    await startApp(page, app.origin('app'), {
      ...createSignedInState(account),
      [`Chat/combinedChannel__${token}`]: messages,
    });
    const field = page.getByLabel('Message', { exact: true });
    const open = () => goTo(page, 'Flow__Chat/ChatScreen', { selectedToken: token });
    const visit = async () => {
      await open();
      await page.getByRole('log').getByText('Earlier message 1', { exact: true }).waitFor();
      await page.getByRole('button', { name: 'Back', exact: true }).click();
      await field.waitFor({ state: 'detached' });
    };
    await settle(page);

    // The browser soon compiles what runs often, which counts into the heap but is nothing that a chat leaves behind.
    for (let turn = 0; turn < 5; turn += 1) await visit();
    const before = await heapOf(page);
    for (let turn = 0; turn < 20; turn += 1) await visit();
    const growth = (await heapOf(page)) / before;

    await slowDown(page);
    const [drawn] = await Promise.all([timeToDraw(page), open()]);

    await field.fill('My own words');
    const own = await timeToOpen(page.getByRole('button', { name: 'Send' }), 'My own words', '[role=log]');
    await page.waitForTimeout(4000);

    const changed = await watchBubbles(page, 'Just arrived');
    await control.post(`/records/${token}/messages`, { text: 'Just arrived' });
    await page.getByRole('log').getByText('Just arrived', { exact: true }).waitFor();
    const others = await changed.evaluate(({ size }) => size);
    results.push(
      { what: `Draw a chat of ${count} messages after its wait`, measured: drawn, budget: 200, unit: 'ms' },
      { what: 'Show an own message', measured: own, budget: 50, limit: 100, unit: 'ms' },
      { what: 'Other bubbles that an arriving message changes', measured: others, budget: 0 },
      { what: 'Heap after opening a chat 20 times', measured: growth, budget: 1.1, unit: 'times' },
    );
    return 0;
  });
  return results;
}

async function heapOf(page: Page): Promise<number> {
  const session = await page.context().newCDPSession(page);
  await session.send('HeapProfiler.collectGarbage');
  return (await session.send('Runtime.getHeapUsage')).usedSize;
}

/** From the end of the chat's wait, which is the last timer of 600 ms before its list is there, to its first bubble. */
const timeToDraw = (page: Page) =>
  page.evaluate(
    () =>
      new Promise<number>((resolve) => {
        let start = 0;
        const { setTimeout: schedule } = window;
        const watched = (task: (...given: unknown[]) => void, delay: number, ...given: unknown[]) =>
          schedule(() => {
            if (delay === 600 && !document.querySelector('[role=log]')) start = performance.now();
            task(...given);
          }, delay);
        Object.assign(window, { setTimeout: watched });
        const look = () => {
          const isSeen = document.querySelector('[data-testid=bubble]')?.checkVisibility({ opacityProperty: true });
          if (isSeen) resolve(performance.now() - start);
          else requestAnimationFrame(look);
        };
        look();
      }),
  );

/** Collects the bubbles that change from now on, but for the one with this text. */
const watchBubbles = (page: Page, text: string) =>
  page.getByRole('log').evaluateHandle((chat, awaited) => {
    const changed = new Set<Element>();
    new MutationObserver((changes) => {
      for (const { target } of changes) {
        const bubble = (target instanceof Element ? target : target.parentElement)?.closest('[data-testid=bubble]');
        if (bubble && !bubble.textContent.includes(awaited)) changed.add(bubble);
      }
    }).observe(chat, { subtree: true, childList: true, attributes: true, characterData: true });
    return changed;
  }, text);
