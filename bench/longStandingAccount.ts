import type { Browser, Page } from 'playwright-core';

import { phone } from '../e2e/browser.ts';
import { createSignedInState, startApp } from '../e2e/startApp.ts';
import { controlClient } from '../sandbox/controlClient.ts';
import type { Sandbox } from '../sandbox/sandbox.ts';
import { type Bench, settle } from './measure.ts';

/** An account as after years of use, and what the app itself saves of it. */
export async function longStandingAccount(browser: Browser, app: Sandbox): Promise<Pick<Bench, 'account' | 'saved'>> {
  const account = await controlClient((...call) => app.ask(...call)).newAccount({ more: 100 });
  const tokens = account.records.more.map(({ token }) => token);

  const page = await browser.newPage(phone);
  await startApp(page, app.origin('app'), createSignedInState(account));
  await page.getByRole('heading', { name: 'Consultations', exact: true }).waitFor();
  await settle(page);
  const saved = await savedOn(page);
  await page.context().close();

  const chats = tokens.map((token) => [`Chat/combinedChannel__${token}`, fiftyMessages]);
  return { account, saved: { ...saved, ...Object.fromEntries(chats) } };
}

/** What the app has saved, by key. */
export async function savedOn(page: Page): Promise<Bench['saved']> {
  const texts = await page.evaluate(() => Object.entries(localStorage).filter(([key]) => key.startsWith('state:')));
  return Object.fromEntries(texts.map(([key, text]) => [key.replace('state:', ''), JSON.parse(text)]));
}

const fiftyMessages = Array.from({ length: 50 }, (_, index) => ({
  id: `m${index}`,
  message: 'Good morning, doctor. She slept well, the fever is gone since last night.',
  sender: index % 2,
  type: 'text',
  datetime: new Date(Date.UTC(2026, 0, 1, 0, index)).toISOString(),
}));
