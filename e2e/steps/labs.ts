import type { Page } from 'playwright-core';

import { basicSteps } from './basics.ts';

/** What a patient does in the laboratory's bookings. */
export function labSteps(page: Page) {
  const basics = basicSteps(page);
  const { press, choose, fill, sees, pickCity } = basics;

  async function openTile(name: RegExp) {
    await page.getByRole('tab', { name: 'Services' }).click();
    await page.getByRole('button', { name }).first().click();
  }

  async function pickTests(...names: RegExp[]) {
    await press(/^Select (a|more) test/);
    for (const name of names) await page.getByRole('checkbox', { name }).click();
    await press('Select');
    await sees('Select more test');
  }

  /** On the first day that the calendar offers. */
  async function pickTime(row: string, block: string) {
    await press(row);
    await choose(block);
    await press('Confirm Date');
  }

  /** The button is grey until the entries have been checked, and a press on it then does nothing. */
  const ready = (name: string) =>
    page.waitForFunction(
      `[...document.querySelectorAll('[role=button]')].some((one) => one.offsetParent && one.textContent === '${name}' &&
        getComputedStyle(one).backgroundColor === 'rgb(28, 158, 249)')`,
    );

  async function fillExpressBooking() {
    await press('Select Ve-Vuvuziziz Branch');
    await page.getByRole('radio', { name: /Timog/ }).click();
    await press('Choose Timog');
    await pickTime('Select Date & Time', '08:00 AM');
    await fill(/^House/, '14 Sampaguita Street');
    await pickCity('Select City', 'Quezon City');
  }

  return { ...basics, openTile, pickTests, pickTime, ready, fillExpressBooking };
}
