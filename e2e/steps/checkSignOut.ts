import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';

import type { JourneyContext } from '../journey.ts';
import { createAccountSteps } from './account.ts';
import { createBasicSteps } from './basics.ts';
import { waitForSandboxCondition } from './waiting.ts';

/** A phone that the sandbox simulates. `tray` contains the notifications that the phone shows. */
type Phone = { tray: unknown[] };

type FormerPatient = {
  firstName: string;
  /** Other names, ids and texts of this patient. The app must store them, and must delete them at the sign-out. */
  privateTexts: string[];
};

/**
 * Returns everything that the browser stores for the app, as one text. Fails if the app uses a database or a cache,
 * because the text doesn't include them.
 */
async function getStoredText(page: Page): Promise<string> {
  const { storedValues, otherStorage } = await page.evaluate(async () => ({
    storedValues: [{ ...localStorage }, { ...sessionStorage }, document.cookie, history.state, location.href],
    otherStorage: [...(await indexedDB.databases()), ...(await caches.keys())],
  }));
  assert.deepEqual(otherStorage, []);
  return JSON.stringify(storedValues);
}

/** Returns the HTML and the field values of all screens, including hidden ones. */
const getRenderedText = (page: Page) =>
  page.evaluate(() => {
    const fieldValues = [...document.querySelectorAll('input')].map(({ value }) => value);
    return [document.body.innerHTML, ...fieldValues].join();
  });

/**
 * Signs the patient out, and registers another patient without restarting the app. Checks that the app no longer
 * stores, shows or sends data of the former patient. Before this check, the app must show one of its tabs.
 */
export async function checkSignOut(journey: JourneyContext, { firstName, privateTexts }: FormerPatient) {
  const { page, sandbox, beginStep, takeScreenshot } = journey;
  const { press, waitForText, openTab } = createBasicSteps(page);
  const { register, signOut } = createAccountSteps(journey);
  const formerTexts = [firstName, ...privateTexts];
  const checkNothingIsLeft = (place: string, text: string) => {
    const remainingTexts = formerTexts.filter((formerText) => text.includes(formerText));
    assert.ok(!remainingTexts.length, `The former patient's data is still ${place}: ${remainingTexts.join(', ')}`);
  };
  const getSentCredentials = async () => {
    const requests = await sandbox.getRequests('/api/');
    return requests.flatMap(({ authorization }) => authorization ?? []);
  };
  const checkScreen = async (expectedText: string) => {
    await waitForText(expectedText);
    checkNothingIsLeft(`on the screen that says "${expectedText}"`, await getRenderedText(page));
  };

  beginStep('The patient signs out, and the app deletes all data of the account');
  const storedText = await getStoredText(page);
  const neverStoredTexts = formerTexts.filter((formerText) => !storedText.includes(formerText));
  // If the app had never stored these texts, the checks after the sign-out would prove nothing.
  assert.ok(!neverStoredTexts.length, `The app hasn't stored these texts: ${neverStoredTexts.join(', ')}`);
  const formerCredentials = new Set(await getSentCredentials());
  await signOut(firstName);
  checkNothingIsLeft('stored after the sign-out', await getStoredText(page));
  await waitForSandboxCondition("the phone's notifications are deleted", async () => {
    const phones = await sandbox.get<Phone[]>('/push');
    return phones.every(({ tray }) => !tray.length);
  });
  await waitForSandboxCondition("the app's socket has left all rooms", async () => {
    const joinedRooms = await sandbox.get<string[]>('/socket/joined');
    return !joinedRooms.length;
  });

  beginStep('Another patient registers on the same phone, and sees nothing of the former patient');
  await sandbox.delete('/calls');
  await register('+639175550999', 'Benigno', 'Quiambao');
  await checkScreen('Need a Doctor?');
  for (const { tab, innerTab, emptyText } of emptyTabs) {
    await openTab(tab);
    await page.getByRole('tab', { name: innerTab }).first().click();
    await checkScreen(emptyText);
  }
  await takeScreenshot('90-next-inbox');
  await openTab('Account');
  for (const { button, emptyText } of emptyScreens) {
    await press(button);
    await checkScreen(emptyText);
    await press('Back');
  }

  beginStep('The app has neither stored nor sent anything of the former patient since then');
  checkNothingIsLeft('stored', await getStoredText(page));
  checkNothingIsLeft('in the requests', JSON.stringify(await sandbox.getRequests('/')));
  const sentCredentials = await getSentCredentials();
  const hasSentFormerCredential = sentCredentials.some((credential) => formerCredentials.has(credential));
  assert.ok(!hasSentFormerCredential, "The app has sent the former patient's credential");
}

/** Tabs that are empty for a new patient. */
const emptyTabs = [
  { tab: 'Doctors', innerTab: 'Consultations', emptyText: 'Consultations that you book will appear here' },
  { tab: 'Doctors', innerTab: 'My Providers', emptyText: 'Doctors you’ve consulted with will appear here' },
  { tab: 'Services', innerTab: 'Ongoing', emptyText: 'Any ongoing services' },
  { tab: 'Services', innerTab: 'Past', emptyText: 'Any services you previously ordered' },
  { tab: 'Messages', innerTab: 'All Messages', emptyText: 'Welcome to Tessaline' },
];

/**
 * Screens that are empty for a new patient. Each `button` on the Account tab opens a screen that shows `emptyText`.
 */
const emptyScreens = [
  { button: 'Profiles', emptyText: 'You have no profiles yet.' },
  { button: 'All Files', emptyText: 'Files from your doctors or lab tests will go here' },
  { button: 'Coupons', emptyText: "You don't have any coupons yet." },
  { button: 'Transaction History', emptyText: 'Transactions' },
];
