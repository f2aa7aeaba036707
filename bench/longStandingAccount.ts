import type { Browser, Page } from 'playwright-core';

import { phoneOptions } from '../e2e/browser.ts';
import { createSignedInState, startApp } from '../e2e/startApp.ts';
import type { Sandbox } from '../sandbox/sandbox.ts';
import { createSandboxClient, type MeasureContext, type SavedState, waitForIdleNetwork } from './measure.ts';

type LongStandingAccount = Pick<MeasureContext, 'account' | 'savedState'>;

/**
 * Creates an account like that of a patient who has used the app for years. Also returns the state that the app saves
 * for this account.
 */
export async function createLongStandingAccount(browser: Browser, sandbox: Sandbox): Promise<LongStandingAccount> {
  // `more` is the number of additional patient records.
  const account = await createSandboxClient(sandbox).createAccount({ more: 100 });

  const page = await browser.newPage(phoneOptions);
  await startApp(page, sandbox.getOrigin('app'), createSignedInState(account));
  await page.getByRole('heading', { name: 'Consultations', exact: true }).waitFor();
  await waitForIdleNetwork(page);
  const stateWithoutChats = await readSavedState(page);
  await page.context().close();

  const { more: additionalRecords } = account.records;
  const savedChats = additionalRecords.map(({ token }) => [`Chat/combinedChannel__${token}`, chatMessages]);
  return { account, savedState: { ...stateWithoutChats, ...Object.fromEntries(savedChats) } };
}

/** Returns the values in the browser's local storage that belong to the app, by storage key. */
export async function readSavedState(page: Page): Promise<SavedState> {
  const entries = await page.evaluate(() => Object.entries(localStorage).filter(([key]) => key.startsWith('state:')));
  return Object.fromEntries(entries.map(([key, json]) => [key.replace('state:', ''), JSON.parse(json)]));
}

const chatMessages = Array.from({ length: 50 }, (_, index) => ({
  id: `m${index}`,
  message: 'Good morning, doctor. She slept well, the fever is gone since last night.',
  sender: index % 2,
  type: 'text',
  datetime: new Date(Date.UTC(2026, 0, 1, 0, index)).toISOString(),
}));
