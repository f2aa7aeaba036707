import type { Page } from 'playwright-core';

import { createBasicSteps } from './basics.ts';

const hourMs = 3_600_000;

export function createBookingSteps(page: Page) {
  const basicSteps = createBasicSteps(page);
  const { press, choose, fill } = basicSteps;

  /**
   * Searches for a doctor on Home and opens the booking form. If the search finds several doctors, pass the doctor's
   * full name.
   */
  async function findAndBook(searchText: string, doctorName = searchText) {
    const searchButton = page.getByRole('button', { name: /^Search/ }).last();
    await searchButton.click();
    await page.getByRole('textbox').fill(searchText);
    await page.getByRole('textbox').press('Enter');
    const searchResult = page.getByRole('group', { name: doctorName });
    await searchResult.getByRole('button', { name: /^Book/ }).click();
  }

  /** Picks a date in the calendar, counted from today's date in the Philippines. */
  async function pickDayFromToday(daysFromToday: number) {
    // The Philippines are 8 hours ahead of UTC. After adding 8 hours, the date in UTC is the date in the Philippines.
    const date = new Date(Date.now() + (daysFromToday * 24 + 8) * hourMs);
    const month = date.toLocaleDateString('en-US', { month: 'long', year: 'numeric', timeZone: 'UTC' });
    await press('Select Date');
    const shownMonth = await page.getByRole('heading', { name: /^[A-Z][a-z]+ \d{4}$/ }).textContent();
    if (shownMonth !== month) await press('Next month');
    await choose(date.toLocaleDateString('en-US', { dateStyle: 'long', timeZone: 'UTC' }));
    await press('CONFIRM DATE');
    await page.getByRole('button', { name: 'Change' }).last().waitFor();
  }

  const enterReason = (reason: string) => fill('Reason for Consultation', reason);

  return { ...basicSteps, findAndBook, pickDayFromToday, enterReason };
}
