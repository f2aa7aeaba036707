import assert from 'node:assert/strict';
import type { Locator } from 'playwright-core';

import type { Journey } from '../journey.ts';
import { bookingSteps } from '../steps/booking.ts';

/**
 * In a wide window and by keyboard: the app is a column, what has the focus is seen whole, dialogs and sheets keep it to
 * themselves, and it stands at the top of a form's next page.
 */
export async function travel({ page, start, goTo, control, picture }: Journey) {
  const hasFocus = (element: Locator) => element.and(page.locator(':focus')).waitFor();
  const standsInColumn = async (element: Locator) => {
    const box = await element.boundingBox();
    assert.deepEqual([box?.x, box?.width], [485, 430]);
  };
  await page.setViewportSize({ width: 1400, height: 900 });
  await start(await control.newAccount({ firstname: 'Liza' }));

  await page.getByRole('button', { name: /^Request Accepted/ }).press('Tab');
  const secondCard = page.getByRole('button', { name: /^Booking Invitation/ });
  await hasFocus(secondCard);
  const { x = 0, width = 0 } = (await secondCard.boundingBox()) ?? {};
  assert.ok(x + width <= 485 + 430);

  await page.getByRole('tab', { name: 'Account' }).press('Space');
  await page.getByRole('button', { name: 'Liza' }).press('Enter');
  const deleteAccount = page.getByRole('button', { name: /delete/i });
  await deleteAccount.waitFor();
  assert.match(await page.locator(':focus').innerText(), /Profile Details/);

  await deleteAccount.press('Enter');
  const question = page.getByRole('dialog', { name: /delete/i });
  await hasFocus(question);
  await standsInColumn(question);
  for (let step = 0; step < 6; step++) {
    await page.keyboard.press('Tab');
    assert.ok(await question.evaluate((it) => it.matches(':focus-within') || document.activeElement === document.body));
  }
  await picture('1-dialog');
  await question.getByRole('button', { name: /cancel/i }).press('Enter');
  await hasFocus(deleteAccount);

  await page.getByRole('button', { name: 'Logout' }).press('Enter');
  const country = page.getByRole('button', { name: /country/i });
  await country.press('Enter');
  const sheet = page.getByRole('dialog');
  await sheet.getByRole('textbox').click();
  await standsInColumn(sheet);
  assert.equal(await page.getByRole('slider').count(), 0);
  await picture('2-sheet');
  await page.goBack();
  await hasFocus(country);

  const { choose, pickDay } = bookingSteps(page);
  await start(await control.newAccount());
  await page.getByRole('tab', { name: 'Account' }).waitFor();
  await goTo('FormScreen', { formType: 'BookingAppointment', usertag: 'rvillare', fromSearch: true });
  await choose('Online');
  await pickDay(2);
  await hasFocus(page.getByRole('button', { name: /PM/ }));
  await page.getByRole('button', { name: 'Continue' }).press('Enter');
  await hasFocus(page.getByRole('heading', { name: 'Reason for Consultation' }));
}
