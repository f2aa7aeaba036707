import type { Page } from 'playwright-core';

import { createBasicSteps } from './basics.ts';
import { waitForPageCondition } from './waiting.ts';

export function createLabSteps(page: Page) {
  const basics = createBasicSteps(page);
  const { press, choose, fill, waitForText, pickCity } = basics;

  async function openService(name: RegExp) {
    await page.getByRole('tab', { name: 'Services' }).click();
    await page.getByRole('button', { name }).first().click();
  }

  async function pickTests(...testNames: RegExp[]) {
    await press(/^Select (a|more) test/);
    for (const name of testNames) await page.getByRole('checkbox', { name }).click();
    await press('Select');
    await waitForText('Select more test');
  }

  /** Picks a time on the first day that the calendar offers. */
  async function pickTime(buttonName: string, time: string) {
    await press(buttonName);
    await choose(time);
    await press('Confirm Date');
  }

  /** Waits until a button is blue. While the app validates the form, the button is grey and does nothing. */
  const waitUntilEnabled = (buttonName: string) =>
    waitForPageCondition(
      page,
      `the button "${buttonName}" is enabled`,
      `[...document.querySelectorAll('[role=button]')].some((button) =>
        button.offsetParent && button.textContent === '${buttonName}' &&
        getComputedStyle(button).backgroundColor === 'rgb(28, 158, 249)')`,
    );

  /** Fills the page of an express booking that asks for the branch, the time and the address. */
  async function fillExpressBooking() {
    await press('Select Ve-Vuvuziziz Branch');
    await page.getByRole('radio', { name: /Timog/ }).click();
    await press('Choose Timog');
    await pickTime('Select Date & Time', '08:00 AM');
    await fill(/^House/, '14 Sampaguita Street');
    await pickCity('Select City', 'Quezon City');
  }

  return { ...basics, openService, pickTests, pickTime, waitUntilEnabled, fillExpressBooking };
}
