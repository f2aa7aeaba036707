import type { Page } from 'playwright-core';

import { bookingSteps } from './booking.ts';

/** What a patient does in the laboratory's bookings. */
export function labSteps(page: Page) {
  const { press, choose } = bookingSteps(page);
  const fill = (name: string | RegExp, text: string) => page.getByRole('textbox', { name }).last().fill(text);
  const shown = (text: string | RegExp) => page.getByText(text).filter({ visible: true }).first();
  const sees = (text: string | RegExp) => shown(text).waitFor();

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

  /** The wheel begins at today. */
  async function pickBirthday(name: RegExp, yearsAgo: number) {
    await page.getByRole('button', { name }).last().click();
    await page
      .getByLabel('Year')
      .getByText(String(new Date().getFullYear() - yearsAgo))
      .click();
    await press('Set Date');
    await page.getByLabel('Year').waitFor({ state: 'hidden' });
  }

  async function pickCity(row: string | RegExp, name: string) {
    await press(row);
    await page
      .getByRole('searchbox')
      .or(page.getByRole('textbox', { name: /search/i }))
      .fill(name);
    await page.getByRole('radio', { name }).first().click();
    await press('Select');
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

  return {
    press,
    choose,
    fill,
    shown,
    sees,
    openTile,
    pickTests,
    pickBirthday,
    pickCity,
    pickTime,
    ready,
    fillExpressBooking,
  };
}
