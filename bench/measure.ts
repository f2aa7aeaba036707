import type { Browser, Locator, Page } from 'playwright-core';

import { phone } from '../e2e/browser.ts';
import type { Sandbox } from '../sandbox/sandbox.ts';

/** One line of the table. */
export type Result = {
  what: string;
  measured: number;
  /** The most it may be. */
  budget: number;
  unit: 'ms' | 'times' | 'screens';
};

/** What each file in "measures" exports as `measure`. */
export type Measure = (bench: Bench) => Promise<Result[]>;

export type Bench = {
  browser: Browser;
  /** Serves the real app. */
  app: Sandbox;
  /** Serves an empty app on the same packages. */
  empty: Sandbox;
};

const slowedBy = 4;

/** A fresh phone with a slow processor. */
export async function openSlowPhone(browser: Browser): Promise<Page> {
  const page = await browser.newPage(phone);
  const session = await page.context().newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate: slowedBy });
  return page;
}

/** The best of several tries: whatever else the machine does only ever adds to a time. */
export async function best(measure: () => Promise<number>, tries = 7): Promise<number> {
  let least = Number.POSITIVE_INFINITY;
  for (let count = 0; count < tries; count += 1) least = Math.min(least, await measure());
  return least;
}

/** Milliseconds from the press to the first picture with the text in it. */
export function timeToOpen(button: Locator, text: string): Promise<number> {
  return button.evaluate(
    (element, expected) =>
      new Promise<number>((resolve) => {
        const start = performance.now();
        const look = () =>
          document.getElementById('root')?.textContent.includes(expected)
            ? resolve(performance.now() - start)
            : requestAnimationFrame(look);
        (element as HTMLElement).click();
        requestAnimationFrame(look);
      }),
    text,
  );
}

/** Milliseconds from the page's first moment to the first picture with the text in it; call it before the page opens. */
export async function timeToStart(page: Page, open: () => Promise<unknown>, text: string): Promise<number> {
  await page.addInitScript((expected) => {
    const look = () => {
      if (document.getElementById('root')?.textContent.includes(expected))
        Object.assign(globalThis, { shownAfter: performance.now() });
      else requestAnimationFrame(look);
    };
    look();
  }, text);
  await open();
  const shown = await page.waitForFunction(() => (globalThis as { shownAfter?: number }).shownAfter);
  return (await shown.jsonValue()) as number;
}
