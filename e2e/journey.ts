import { existsSync } from 'node:fs';
import type { Browser, Page } from 'playwright-core';

import { controlClient } from '../sandbox/controlClient.ts';
import { Sandbox } from '../sandbox/sandbox.ts';
import { phone } from './browser.ts';

/** What a journey gets: the app open on a phone of its own, with a back end of its own. */
export type Journey = {
  page: Page;
  sandbox: Sandbox;
  /** Plays the other side. */
  control: ReturnType<typeof controlClient>;
  /** Keeps what the screen shows now, for somebody to look at. */
  picture: (name: string) => Promise<void>;
};

export type Traveller = (journey: Journey) => Promise<void>;

export const pictures = new URL('pictures/', import.meta.url).pathname;

/** Goes one journey from a fresh start of the app; fails also when the app reports an error on the way. */
export async function go(name: string, travel: Traveller, browser: Browser): Promise<void> {
  const sandbox = new Sandbox();
  if (!existsSync(`${sandbox.webBuild}/index.html`)) throw new Error('There is no built app: "npm run web" makes one.');
  await sandbox.start(0);
  const context = await browser.newContext(phone);
  const page = await context.newPage();
  page.setDefaultTimeout(10_000);
  const errors: Error[] = [];
  page.on('pageerror', (error) => errors.push(error));
  const picture = async (at: string) => {
    await page.screenshot({ path: `${pictures}${name}-${at}.png` });
  };

  try {
    await page.goto(sandbox.origin('app'));
    await travel({ page, sandbox, control: controlClient((...call) => sandbox.ask(...call)), picture });
  } catch (failure) {
    await picture('failed');
    throw errors[0] ?? failure;
  } finally {
    await context.close();
    await sandbox.stop();
  }
  if (errors[0]) throw errors[0];
}
