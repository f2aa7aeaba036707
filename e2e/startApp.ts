import type { Page } from 'playwright-core';

import type { SampleAccount } from '../sandbox/controlTypes.ts';

/** Opens the app as it starts on a phone that has this saved, by key. */
export async function startApp(page: Page, address: string, saved: Record<string, unknown> = {}): Promise<void> {
  // Written from a page without the app, which would write its own state over it.
  await page.goto(`${address}/settings.js`);
  await page.evaluate((entries) => {
    for (const [key, value] of entries) localStorage.setItem(`state:${key}`, JSON.stringify(value));
  }, Object.entries(saved));
  await page.goto(address);
}

/** What the app has saved once somebody has signed in to the account. */
export function createSignedInState({ accesstoken, accountid }: SampleAccount) {
  const [, claims = ''] = accesstoken.split('.');
  const { exp } = JSON.parse(Buffer.from(claims, 'base64url').toString());
  return { Account: { accessToken: accesstoken, accountId: accountid, tokenExpiry: exp } };
}
