import type { Browser, Locator, Page } from 'playwright-core';

import { phone } from '../e2e/browser.ts';
import { startApp } from '../e2e/startApp.ts';
import type { SampleAccount } from '../sandbox/controlTypes.ts';
import type { Sandbox } from '../sandbox/sandbox.ts';

/** One line of the table. */
export type Result = {
  what: string;
  measured: number;
  /** The most it should be. */
  budget: number;
  /** Where the budget doesn't hold yet: a little more than is measured today, so that it gets no worse. */
  limit?: number;
  /** Nothing for what is counted. */
  unit?: 'ms' | 'times';
};

/** What each file in "measures" exports as `measure`. */
export type Measure = (bench: Bench) => Promise<Result[]>;

export type Bench = {
  browser: Browser;
  /** Serves the real app. */
  app: Sandbox;
  /** Serves an empty app on the same packages. */
  empty: Sandbox;
  /** An account with 100 patient records more than others have. */
  account: SampleAccount;
  /** What a phone has saved of that account, by key, with 50 messages for each record. */
  saved: Record<string, unknown>;
};

const slowedBy = 4;
const tries = 9;

/** A fresh phone, for as long as the measuring takes. */
export async function onPhone(browser: Browser, measure: (page: Page) => Promise<number>): Promise<number> {
  const page = await browser.newPage(phone);
  const measured = await measure(page);
  await page.context().close();
  return measured;
}

/** Gives the phone a slow processor. */
export async function slowDown(page: Page): Promise<void> {
  const session = await page.context().newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate: slowedBy });
}

/** The same with a slow processor from the start. */
export const onSlowPhone: typeof onPhone = (browser, measure) =>
  onPhone(browser, async (page) => {
    await slowDown(page);
    return measure(page);
  });

/** Waits until the app has asked for nothing for a second. */
export async function settle(page: Page): Promise<void> {
  let quietSince = Date.now();
  page.on('request', () => {
    quietSince = Date.now();
  });
  while (Date.now() - quietSince < 1000) await page.waitForTimeout(100);
}

/**
 * The best of several tries of each: whatever else the machine does only ever adds to a time. They take turns, so that
 * a busy spell meets all of them.
 */
export async function best<Name extends string>(
  measures: Record<Name, () => Promise<number>>,
): Promise<Record<Name, number>> {
  const names = Object.keys(measures) as Name[];
  const least = Object.fromEntries(names.map((name) => [name, Number.POSITIVE_INFINITY])) as Record<Name, number>;
  for (let count = 0; count < tries; count += 1) {
    for (const name of names) least[name] = Math.min(least[name], await measures[name]());
  }
  return least;
}

/** For what is drawn out of sight while a spinner turns, which doesn't count. */
export const withoutSpinner = '#root:not(:has([role=progressbar]))';

/** Milliseconds from the press to the first picture with the text in it. */
export function timeToOpen(button: Locator, text: string, within = '#root'): Promise<number> {
  return button.evaluate(
    (element, { expected, place }) =>
      new Promise<number>((resolve) => {
        const start = performance.now();
        const look = () =>
          document.querySelector(place)?.textContent.includes(expected)
            ? resolve(performance.now() - start)
            : requestAnimationFrame(look);
        (element as HTMLElement).click();
        requestAnimationFrame(look);
      }),
    { expected: text, place: within },
  );
}

/** Milliseconds from the page's first moment to the first picture with the text in sight. */
async function timeToStart(page: Page, open: () => Promise<unknown>, text: string): Promise<number> {
  await page.addInitScript((expected) => {
    const look = () => {
      // biome-ignore lint/performance/useDomNodeTextContent: what is drawn out of sight doesn't count
      if (document.getElementById('root')?.innerText.includes(expected))
        Object.assign(globalThis, { shownAfter: performance.now() });
      else requestAnimationFrame(look);
    };
    look();
  }, text);
  await open();
  const shown = await page.waitForFunction(() => (globalThis as { shownAfter?: number }).shownAfter);
  return (await shown.jsonValue()) as number;
}

/** A try of the start on a slow phone that has this saved. */
export const startOf = (browser: Browser, sandbox: Sandbox, text: string, saved?: Bench['saved']) => () =>
  onSlowPhone(browser, (page) => timeToStart(page, () => startApp(page, sandbox.origin('app'), saved), text));
