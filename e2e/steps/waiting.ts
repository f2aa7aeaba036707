import type { Locator, Page } from 'playwright-core';

import type { ControlClient } from '../../sandbox/controlClient.ts';
import type { JourneyContext } from '../journey.ts';

type PageAndSandbox = Pick<JourneyContext, 'page' | 'sandbox'>;

const sandboxTimeout = 30_000;

/** Calls `isTrue` until it returns true. `expectation` describes this condition for the error message. */
export async function waitForSandboxCondition(expectation: string, isTrue: () => Promise<boolean>) {
  const deadline = Date.now() + sandboxTimeout;
  while (!(await isTrue())) {
    if (Date.now() > deadline) throw new Error(`This did not become true in the sandbox: ${expectation}.`);
    await new Promise((resolve) => setTimeout(resolve, 100));
  }
}

/**
 * Waits until a function that runs in the page returns true. `expectation` describes this condition for the error
 * message, because Playwright's own message only mentions the timeout.
 */
export async function waitForPageCondition(page: Page, expectation: string, isTrue: string | (() => unknown)) {
  try {
    await page.waitForFunction(isTrue, undefined, { polling: 200 });
  } catch (cause) {
    throw new Error(`This did not become true on the page: ${expectation}.`, { cause });
  }
}

export const waitForVideo = (page: Page, label: string, expected: 'a picture' | 'black') =>
  waitForPageCondition(
    page,
    `the video "${label}" shows ${expected}`,
    `(() => {
      const video = document.querySelector('video[aria-label="${label}"]');
      if (!video?.videoWidth) return false;
      const context = new OffscreenCanvas(8, 8).getContext('2d');
      context.drawImage(video, 0, 0, 8, 8);
      const colours = context.getImageData(0, 0, 8, 8).data;
      // Each pixel has four values: red, green, blue and opacity.
      const isBright = colours.some((value, index) => index % 4 < 3 && value > 40);
      return isBright === ${expected === 'a picture'};
    })()`,
  );

/** Waits until the app's socket is ready to receive the events of a patient record, such as new messages. */
export const waitForSocket = (sandbox: ControlClient, recordToken: string) =>
  waitForSandboxCondition("the app's socket has joined the record's room", async () => {
    const joinedRooms = await sandbox.get<string[]>('/socket/joined');
    return joinedRooms.includes(recordToken);
  });

/**
 * Moves the clocks of the phone and the sandbox to a later time without running the app's timers, as if the phone had
 * been asleep. Call `page.clock.install()` before the app starts.
 */
export async function moveClocksTo({ page, sandbox }: PageAndSandbox, timestamp: number) {
  await sandbox.post('/clock', { set: new Date(timestamp).toISOString() });
  await page.clock.setSystemTime(timestamp);
}

/**
 * Moves the clocks of the phone and the sandbox forward to the app's next poll. Then waits for the element that appears
 * after the poll.
 */
export async function waitForPoll({ page, sandbox }: PageAndSandbox, poll: { interval: number; newElement: Locator }) {
  const skipInterval = async () => {
    await sandbox.moveClock(poll.interval);
    await page.clock.fastForward(poll.interval);
  };
  await skipInterval();
  const hasAppeared = await poll.newElement.waitFor({ timeout: 10_000 }).then(
    () => true,
    () => false,
  );
  if (hasAppeared) return;
  // If a poll was in flight, its response has started a new interval. So skip that one too.
  await skipInterval();
  await poll.newElement.waitFor();
}
