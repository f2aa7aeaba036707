import type { Page } from 'playwright-core';

/** What a patient does in the booking form. */
export function bookingSteps(page: Page) {
  const press = (name: string | RegExp) => page.getByRole('button', { name, exact: true }).click();
  const choose = (name: string | RegExp) => page.getByRole('radio', { name, exact: true }).click();

  /** So many days from today in the Philippines. */
  async function pickDay(daysOn: number) {
    const [today, day] = [0, daysOn].map((days) => new Date(Date.now() + (days * 24 + 8) * 3_600_000)) as [Date, Date];
    await press('Select Date');
    if (day.getUTCMonth() !== today.getUTCMonth()) await press('Next month');
    await choose(day.toLocaleDateString('en-US', { dateStyle: 'long', timeZone: 'UTC' }));
    await press('CONFIRM DATE');
    await page.getByRole('button', { name: 'Change' }).last().waitFor();
  }

  const giveReason = (reason: string) => page.getByRole('textbox', { name: 'Reason for Consultation' }).fill(reason);

  return { press, choose, pickDay, giveReason };
}
