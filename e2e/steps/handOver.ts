import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';

import type { Journey } from '../journey.ts';
import { accountSteps } from './account.ts';
import { basicSteps } from './basics.ts';
import { until } from './waiting.ts';

type Phone = { tray: unknown[] };

/** All that the browser keeps for the app. Databases and caches aren't looked into: there must be none. */
async function storedOn(page: Page): Promise<string> {
  const { kept, others } = await page.evaluate(async () => ({
    kept: [{ ...localStorage }, { ...sessionStorage }, document.cookie, history.state, location.href],
    others: [...(await indexedDB.databases()), ...(await caches.keys())],
  }));
  assert.deepEqual(others, []);
  return JSON.stringify(kept);
}

/** Also what is hidden, and what stands in fields. */
const drawnOn = (page: Page) =>
  page.evaluate(() =>
    [document.body.innerHTML, ...[...document.querySelectorAll('input')].map(({ value }) => value)].join(),
  );

/**
 * The patient signs out from one of the tabs, and somebody else registers in the same running app. None of the traces
 * (names, ids, typed words) may be left: in storage, in the tray, on a screen, or in what the app asks for.
 */
export async function handOver(journey: Journey, firstname: string, traces: string[]) {
  const { page, control, picture } = journey;
  const { press, sees, openTab } = basicSteps(page);
  const { register, signOut } = accountSteps(journey);
  const tracesIn = (text: string) => [firstname, ...traces].filter((trace) => text.includes(trace));
  const credentialsSent = async () => (await control.calls('/api/')).flatMap((call) => call.authorization ?? []);

  assert.deepEqual(tracesIn(await storedOn(page)), [firstname, ...traces], 'A trace that is never kept proves nothing');
  const credentials = new Set(await credentialsSent());
  await signOut(firstname);
  assert.deepEqual(tracesIn(await storedOn(page)), [], 'Still stored after the sign-out');
  await until('the tray is empty', async () => (await control.get<Phone[]>('/push')).every(({ tray }) => !tray.length));
  await until('the app has left every room', async () => !(await control.get<string[]>('/socket/joined')).length);

  await control.delete('/calls');
  await register('+639175550999', 'Benigno', 'Quiambao');
  const looksAt = async (words: string) => {
    await sees(words);
    assert.deepEqual(tracesIn(await drawnOn(page)), [], `Left on the screen that says "${words}"`);
  };
  await looksAt('Need a Doctor?');
  for (const [tab, inner, words] of emptyTabs) {
    await openTab(tab);
    await page.getByRole('tab', { name: inner }).first().click();
    await looksAt(words);
  }
  await picture('90-next-inbox');
  await openTab('Account');
  for (const [entry, words] of emptyPages) {
    await press(entry);
    await looksAt(words);
    await press('Back');
  }

  assert.deepEqual(tracesIn(await storedOn(page)), [], 'Stored for the next account');
  assert.deepEqual(tracesIn(JSON.stringify(await control.calls('/'))), [], 'Asked for by the next account');
  assert.ok(!(await credentialsSent()).some((one) => credentials.has(one)), 'A former credential was sent');
}

/** What each says to somebody who has done nothing yet. */
const emptyTabs: [tab: string, inner: string, words: string][] = [
  ['Doctors', 'Consultations', 'Consultations that you book will appear here'],
  ['Doctors', 'My Providers', 'Doctors you’ve consulted with will appear here'],
  ['Services', 'Ongoing', 'Any ongoing services'],
  ['Services', 'Past', 'Any services you previously ordered'],
  ['Messages', 'All Messages', 'Welcome to Tessaline'],
];

const emptyPages: [entry: string, words: string][] = [
  ['Profiles', 'You have no profiles yet.'],
  ['All Files', 'Files from your doctors or lab tests will go here'],
  ['Coupons', "You don't have any coupons yet."],
  ['Transaction History', 'Transactions'],
];
