import type { Page } from 'playwright-core';

import { basicSteps } from './basics.ts';

/** What a patient does in the booking form. */
export function bookingSteps(page: Page) {
  const basics = basicSteps(page);
  const { press, choose } = basics;

  /** From the search on Home to the booking form of the doctor with this in their name. */
  async function findAndBook(name: string, fullName = name) {
    await page
      .getByRole('button', { name: /^Search/ })
      .last()
      .click();
    await page.getByRole('textbox').fill(name);
    await page.getByRole('textbox').press('Enter');
    await page.getByRole('group', { name: fullName }).getByRole('button', { name: /^Book/ }).click();
  }

  /** So many days from today in the Philippines. */
  async function pickDay(daysOn: number) {
    const day = new Date(Date.now() + (daysOn * 24 + 8) * 3_600_000);
    const month = day.toLocaleDateString('en-US', { month: 'long', year: 'numeric', timeZone: 'UTC' });
    await press('Select Date');
    const shown = page.getByRole('heading', { name: /^[A-Z][a-z]+ \d{4}$/ });
    if ((await shown.textContent()) !== month) await press('Next month');
    await choose(day.toLocaleDateString('en-US', { dateStyle: 'long', timeZone: 'UTC' }));
    await press('CONFIRM DATE');
    await page.getByRole('button', { name: 'Change' }).last().waitFor();
  }

  const giveReason = (reason: string) => page.getByRole('textbox', { name: 'Reason for Consultation' }).fill(reason);

  return { ...basics, findAndBook, pickDay, giveReason };
}
