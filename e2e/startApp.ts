import type { Page } from 'playwright-core';

import type { SampleAccount } from '../sandbox/controlTypes.ts';

/** Opens the app with this saved state, which contains the values by storage key. */
export async function startApp(page: Page, appURL: string, savedState: Record<string, unknown> = {}): Promise<void> {
  // Save the state from a page that doesn't run the app, because the app would overwrite the state.
  await page.goto(`${appURL}/settings.js`);
  await page.evaluate((entries) => {
    for (const [key, value] of entries) localStorage.setItem(`state:${key}`, JSON.stringify(value));
  }, Object.entries(savedState));
  await page.goto(appURL);
}

/** Returns the state that the app saves when a patient signs in to the account. */
export function createSignedInState({ accesstoken, accountid }: SampleAccount) {
  const [, encodedPayload = ''] = accesstoken.split('.');
  const tokenPayload = JSON.parse(Buffer.from(encodedPayload, 'base64url').toString());
  return { Account: { accessToken: accesstoken, accountId: accountid, tokenExpiry: tokenPayload.exp } };
}
