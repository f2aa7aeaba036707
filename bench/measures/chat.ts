import type { Page } from 'playwright-core';

import { goTo } from '../../e2e/goTo.ts';
import { createSignedInState, startApp } from '../../e2e/startApp.ts';
import {
  createSandboxClient,
  type MeasureContext,
  measurePress,
  type Result,
  runInNewPage,
  slowDownProcessor,
  waitForIdleNetwork,
} from '../measure.ts';

const messageCount = 5000;

/** Measures a chat with 5,000 saved messages: opening it, sending and receiving a message, and the used memory. */
export async function measure({ browser, appSandbox }: MeasureContext): Promise<Result[]> {
  const sandbox = createSandboxClient(appSandbox);
  // `more` is the number of additional patient records.
  const account = await sandbox.createAccount({ more: 1 });
  const token = account.records.more[0]?.token;
  await sandbox.post(`/records/${token}/messages/history`, { count: messageCount });
  const messages = await sandbox.get(`/records/${token}/messages`);
  const savedState = { ...createSignedInState(account), [`Chat/combinedChannel__${token}`]: messages };

  return runInNewPage(browser, async (page) => {
    const messageField = page.getByLabel('Message', { exact: true });
    const messageList = page.getByRole('log');
    const openChat = () => goTo(page, 'Flow__Chat/ChatScreen', { selectedToken: token });
    async function openAndCloseChat(times: number) {
      for (let count = 0; count < times; count += 1) {
        await openChat();
        await messageList.getByText('Earlier message 1', { exact: true }).waitFor();
        await page.getByRole('button', { name: 'Back', exact: true }).click();
        await messageField.waitFor({ state: 'detached' });
      }
    }

    await startApp(page, appSandbox.getOrigin('app'), savedState);
    await waitForIdleNetwork(page);

    // The browser compiles code that runs often, which also needs memory. So open the chat a few times before
    // measuring.
    await openAndCloseChat(5);
    const initialMemory = await getUsedMemory(page);
    await openAndCloseChat(20);
    const memoryGrowth = (await getUsedMemory(page)) / initialMemory;

    await slowDownProcessor(page);
    const [openingDuration] = await Promise.all([measureMessageList(page), openChat()]);

    await messageField.fill('My own words');
    const sendButton = page.getByRole('button', { name: 'Send' });
    const sendingDuration = await measurePress(sendButton, { text: 'My own words', selector: '[role=log]' });
    // Wait until the message has been sent, because its bubble still changes until then.
    await page.waitForTimeout(4000);

    const changedBubbles = await collectChangedBubbles(page, { exceptText: 'Just arrived' });
    await sandbox.post(`/records/${token}/messages`, { text: 'Just arrived' });
    await messageList.getByText('Just arrived', { exact: true }).waitFor();
    const changedBubbleCount = await changedBubbles.evaluate(({ size }) => size);

    return [
      {
        description: `Show a chat with ${messageCount} messages, without its fixed delay`,
        value: openingDuration,
        budget: 200,
        unit: 'ms',
      },
      {
        description: "Show the patient's own new message",
        value: sendingDuration,
        budget: 50,
        failureThreshold: 100,
        unit: 'ms',
      },
      { description: 'Other messages that change when one arrives', value: changedBubbleCount, budget: 0 },
      {
        description: 'Used memory after opening a chat 20 times, compared with before',
        value: memoryGrowth,
        budget: 1.1,
        unit: 'times',
      },
    ];
  });
}

async function getUsedMemory(page: Page): Promise<number> {
  const session = await page.context().newCDPSession(page);
  await session.send('HeapProfiler.collectGarbage');
  const { usedSize } = await session.send('Runtime.getHeapUsage');
  return usedSize;
}

/**
 * The chat waits 600 ms before it shows its messages. Returns the milliseconds from the end of this delay until the
 * first message is visible.
 */
const measureMessageList = (page: Page) =>
  page.evaluate(
    () =>
      new Promise<number>((resolve) => {
        const chatDelay = 600;
        let delayEnd = 0;
        const { setTimeout: originalSetTimeout } = window;
        const setTimeoutAndNoteEnd = (
          handler: (...handlerArguments: unknown[]) => void,
          delay: number,
          ...handlerArguments: unknown[]
        ) =>
          originalSetTimeout(() => {
            // Several timers have this delay. The chat's timer ends last, so `delayEnd` keeps its time.
            const isListMissing = !document.querySelector('[role=log]');
            if (delay === chatDelay && isListMissing) delayEnd = performance.now();
            handler(...handlerArguments);
          }, delay);
        Object.assign(window, { setTimeout: setTimeoutAndNoteEnd });
        const checkFirstMessage = () => {
          const firstMessage = document.querySelector('[data-testid=bubble]');
          const isVisible = firstMessage?.checkVisibility({ opacityProperty: true });
          if (isVisible) resolve(performance.now() - delayEnd);
          else requestAnimationFrame(checkFirstMessage);
        };
        checkFirstMessage();
      }),
  );

/**
 * Starts to collect all message bubbles that change, except the bubble that contains `exceptText`. Returns a handle to
 * the set of these bubbles in the page.
 */
const collectChangedBubbles = (page: Page, { exceptText }: { exceptText: string }) =>
  page.getByRole('log').evaluateHandle((messageList, excludedText) => {
    const changedBubbles = new Set<Element>();
    const observer = new MutationObserver((mutations) => {
      for (const { target } of mutations) {
        const element = target instanceof Element ? target : target.parentElement;
        const bubble = element?.closest('[data-testid=bubble]');
        if (bubble && !bubble.textContent.includes(excludedText)) changedBubbles.add(bubble);
      }
    });
    observer.observe(messageList, { subtree: true, childList: true, attributes: true, characterData: true });
    return changedBubbles;
  }, exceptText);
