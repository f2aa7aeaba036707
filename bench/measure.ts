import type { Browser, Locator, Page } from 'playwright-core';

import { phoneOptions } from '../e2e/browser.ts';
import { startApp } from '../e2e/startApp.ts';
import { createControlClient } from '../sandbox/controlClient.ts';
import type { SampleAccount } from '../sandbox/controlTypes.ts';
import type { Sandbox } from '../sandbox/sandbox.ts';

/** One line of the table that `npm run bench` prints. */
export type Result = {
  description: string;
  value: number;
  budget: number;
  /** Only set this for a value that already exceeds its budget. Above this limit, `npm run bench` fails. */
  failureThreshold?: number;
  /** Use "times" for the ratio of two values, and no unit for a count, such as the number of rendered cards. */
  unit?: 'ms' | 'times';
};

/** The type of the function `measure`, which each file in the folder "measures" exports. */
export type Measure = (context: MeasureContext) => Promise<Result[]>;

/** What the app has saved on the phone, by storage key. */
export type SavedState = Record<string, unknown>;

export type MeasureContext = {
  browser: Browser;
  appSandbox: Sandbox;
  /** Serves an empty app. Its durations are compared with those of the real app. */
  emptyAppSandbox: Sandbox;
  /** The account of a patient who has used the app for years, with 100 additional patient records. */
  account: SampleAccount;
  /** What the app saves for this account, with 50 chat messages for each additional record. */
  savedState: SavedState;
};

const processorSlowdown = 4;
/** How often `measureShortestDurations` runs each function. */
const runCount = 9;

/** Creates the functions that control a sandbox: `createSandboxClient(appSandbox).createAccount()`. */
export const createSandboxClient = (sandbox: Sandbox) =>
  createControlClient((...request) => sandbox.sendControlRequest(...request));

/** Runs a task in a new page that has the size of a phone and no saved data. Returns the task's result. */
export async function runInNewPage<Value>(browser: Browser, task: (page: Page) => Promise<Value>): Promise<Value> {
  const page = await browser.newPage(phoneOptions);
  const taskResult = await task(page);
  await page.context().close();
  return taskResult;
}

/** Makes the page as slow as on a cheap phone. */
export async function slowDownProcessor(page: Page): Promise<void> {
  const session = await page.context().newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate: processorSlowdown });
}

export const runInSlowPage: typeof runInNewPage = (browser, task) =>
  runInNewPage(browser, async (page) => {
    await slowDownProcessor(page);
    return task(page);
  });

/** Waits until the app has sent no request for one second. */
export async function waitForIdleNetwork(page: Page): Promise<void> {
  let lastRequestTime = Date.now();
  page.on('request', () => {
    lastRequestTime = Date.now();
  });
  while (Date.now() - lastRequestTime < 1000) await page.waitForTimeout(100);
}

/**
 * Runs each function several times, and returns its shortest duration. Other programs on the machine can only make the
 * app slower, so the shortest duration is the most exact. The functions take turns, so that a busy moment affects all
 * of them.
 */
export async function measureShortestDurations<Name extends string>(
  measureFunctions: Record<Name, () => Promise<number>>,
): Promise<Record<Name, number>> {
  const names = Object.keys(measureFunctions) as Name[];
  const shortestDurations = Object.fromEntries(names.map((name) => [name, Number.POSITIVE_INFINITY])) as Record<
    Name,
    number
  >;
  for (let run = 0; run < runCount; run += 1) {
    for (const name of names) {
      const duration = await measureFunctions[name]();
      shortestDurations[name] = Math.min(shortestDurations[name], duration);
    }
  }
  return shortestDurations;
}

/**
 * A selector that matches the app only while no spinner is visible. A screen can already contain its texts while a
 * spinner covers them.
 */
export const appWithoutSpinnerSelector = '#root:not(:has([role=progressbar]))';

type ExpectedContent = {
  /** The text that has to appear. By default, any content is enough. */
  text?: string;
  selector?: string;
};

/** Presses a button. Returns the milliseconds until the page contains the expected content. */
export function measurePress(button: Locator, { text = '', selector = '#root' }: ExpectedContent): Promise<number> {
  // Playwright runs this callback in the page, with `text` and `selector` as its second argument.
  return button.evaluate(
    (buttonElement, expected) =>
      new Promise<number>((resolve) => {
        const startTime = performance.now();
        const checkContent = () => {
          const hasAppeared = document.querySelector(expected.selector)?.textContent.includes(expected.text);
          if (hasAppeared) resolve(performance.now() - startTime);
          else requestAnimationFrame(checkContent);
        };
        (buttonElement as HTMLElement).click();
        requestAnimationFrame(checkContent);
      }),
    { text, selector },
  );
}

type StartOptions = {
  browser: Browser;
  sandbox: Sandbox;
  /** The app counts as started when this text is visible. */
  text: string;
  savedState?: SavedState;
};

/** Starts an app in a page that is as slow as on a cheap phone. Returns the milliseconds until `text` is visible. */
export const measureStart = ({ browser, sandbox, text, savedState }: StartOptions): Promise<number> =>
  runInSlowPage(browser, async (page) => {
    // Playwright runs this callback in the page, with `text` as its argument.
    await page.addInitScript((expectedText) => {
      const checkText = () => {
        // biome-ignore lint/performance/useDomNodeTextContent: `textContent` also contains invisible texts
        const isVisible = document.getElementById('root')?.innerText.includes(expectedText);
        if (isVisible) Object.assign(globalThis, { startDuration: performance.now() });
        else requestAnimationFrame(checkText);
      };
      checkText();
    }, text);
    await startApp(page, sandbox.getOrigin('app'), savedState);
    const durationHandle = await page.waitForFunction(() => (globalThis as { startDuration?: number }).startDuration);
    return (await durationHandle.jsonValue()) as number;
  });
