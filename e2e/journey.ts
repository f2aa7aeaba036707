import { cpus, loadavg } from 'node:os';
import { resolve } from 'node:path';
import type { Browser, Page } from 'playwright-core';

import { controlClient } from '../sandbox/controlClient.ts';
import type { SampleAccount } from '../sandbox/controlTypes.ts';
import { containsWebBuild } from '../sandbox/features/web.ts';
import { Sandbox } from '../sandbox/sandbox.ts';
import { barriersOn } from './barriers.ts';
import { isVisible, phone } from './browser.ts';
import { goTo } from './goTo.ts';
import { createSignedInState, startApp } from './startApp.ts';

/** What a journey gets: a phone of its own, with a back end of its own. */
export type Journey = {
  page: Page;
  sandbox: Sandbox;
  /** Starts the app, signed in to this account where one is given: `await start(await control.newAccount())`. */
  start: (account?: SampleAccount) => Promise<void>;
  /** Opens a screen by its route name, as another screen would. */
  goTo: (name: string, params?: object) => Promise<void>;
  /** Plays the other side. */
  control: ReturnType<typeof controlClient>;
  /** Keeps what the screen shows now, for somebody to look at, and checks that all can use it. */
  picture: (name: string) => Promise<void>;
};

export type Traveller = (journey: Journey) => Promise<void>;

/** The folder of the pictures: the one that the setting PICTURES names, else `e2e/pictures`. */
export const pictures = `${resolve(process.env.PICTURES ?? `${import.meta.dirname}/pictures`)}/`;

/** The hosts that may learn who is signed in. */
const trusted: (string | undefined)[] = ['api', 'staging'];

/**
 * Goes one journey; fails also when the app reports an error on the way, makes a call that the sandbox doesn't know,
 * shows a barrier or gives a credential away.
 */
export async function go(name: string, travel: Traveller, browser: Browser): Promise<void> {
  const sandbox = new Sandbox();
  if (!containsWebBuild(sandbox.webBuild)) throw new Error('There is no built app: "npm run web" makes one.');
  await sandbox.start(0);
  const context = await browser.newContext(phone);
  const isBusyMachine = (loadavg()[0] ?? 0) > cpus().length;
  context.setDefaultTimeout(isBusyMachine ? 90_000 : 30_000);
  const page = await context.newPage();
  const errors: Error[] = [];
  page.on('pageerror', (error) => errors.push(error));
  const start = (account?: SampleAccount) =>
    startApp(page, sandbox.origin('app'), account && createSignedInState(account));
  const control = controlClient((...call) => sandbox.ask(...call));
  const keepPicture = (at: string) => page.screenshot({ path: `${pictures}${name}-${at}.png` });
  const barriers: string[] = [];
  const picture = async (at: string) => {
    await keepPicture(at);
    barriers.push(...(await barriersOn(page)).map((barrier) => `${at}: ${barrier}`));
  };

  try {
    await travel({ page, sandbox, start, goTo: (...route) => goTo(page, ...route), control, picture });
  } catch (failure) {
    await keepPicture('failed');
    if (isVisible) {
      console.log(`${name} stops here. Close its window to go on.\n${failure}`);
      await page.waitForEvent('close', { timeout: 0 });
    }
    throw errors[0] ?? failure;
  } finally {
    await context.close();
    await sandbox.stop();
  }
  if (errors[0]) throw errors[0];
  if (sandbox.unknownCalls.length) throw new Error(`The sandbox knows no ${sandbox.unknownCalls.join(', no ')}`);
  const leak = sandbox.calls.to('/').find(({ host, authorization }) => authorization && !trusted.includes(host));
  if (leak) throw new Error(`A credential went to ${leak.host}${leak.path}.`);
  if (barriers.length) throw new Error(`Not everybody can use this:\n${barriers.join('\n')}`);
}
