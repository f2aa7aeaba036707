/*
 * Drives the app with key presses in a wide window and checks after each stage which element has
 * the focus. Most checks wait for an element that also matches ':focus', so they pass as soon as
 * the app has moved the focus there. The bounds of the card, the dialog and the sheet are compared
 * with the column. The stages build on each other up to the sign-out, after which a new account is
 * signed in for the booking form.
 */
import assert from 'node:assert/strict';
import type { Locator } from 'playwright-core';

import type { JourneyContext } from '../journey.ts';
import { createBookingSteps } from '../steps/booking.ts';

/** In a wide window, the app is a column of this width. */
const column = { x: 485, width: 430 };

/** A patient uses the app by keyboard in a wide window. The focus is always visible, and stays in an open dialog. */
export default async function navigateByKeyboard(journey: JourneyContext) {
  const { page, sandbox, beginStep, startSignedIn, openScreen, takeScreenshot } = journey;
  const { choose, pickDayFromToday } = createBookingSteps(page);
  const findButton = (name: string | RegExp) => page.getByRole('button', { name });
  // The intersection with ':focus' matches at most one element, so the given locator may match
  // several.
  const waitForFocus = (element: Locator) => element.and(page.locator(':focus')).waitFor();
  // Without a box, for an element that isn't visible, both values are undefined and the comparison
  // fails.
  const checkColumnWidth = async (element: Locator) => {
    const box = await element.boundingBox();
    assert.deepEqual({ x: box?.x, width: box?.width }, column);
  };
  // The expected column depends on this width: (1400 - 430) / 2 = 485 pixels are left on each side
  // of it.
  await page.setViewportSize({ width: 1400, height: 900 });

  beginStep('The Tab key moves the focus to the next card on Home, and the whole card scrolls into view');
  await startSignedIn(await sandbox.createAccount({ firstname: 'Liza' }));
  await findButton(/^Request Accepted/).press('Tab');
  const secondCard = findButton(/^Booking Invitation/);
  await waitForFocus(secondCard);
  const { x: cardX = 0, width: cardWidth = 0 } = (await secondCard.boundingBox()) ?? {};
  // The right edge of the card may lie at 485 + 430 = 915 pixels at most. A card that is cut off
  // by the column ends beyond that.
  assert.ok(cardX + cardWidth <= column.x + column.width);

  beginStep('The patient opens the profile, and the focus moves to the new screen');
  await page.getByRole('tab', { name: 'Account' }).press('Space');
  await findButton('Liza').press('Enter');
  const deleteButton = findButton(/delete/i);
  await deleteButton.waitFor();
  assert.match(await page.locator(':focus').innerText(), /Profile Details/);

  beginStep('The focus stays in a dialog until the patient closes it, and then returns to the button');
  await deleteButton.press('Enter');
  const dialog = page.getByRole('dialog', { name: /delete/i });
  await waitForFocus(dialog);
  await checkColumnWidth(dialog);
  // Six presses give the focus the chance to run past the last control of the dialog. The body
  // counts as allowed, because it is the active element when nothing in the page has the focus.
  for (let keyPress = 0; keyPress < 6; keyPress++) {
    await page.keyboard.press('Tab');
    const isFocusOutside = await dialog.evaluate(
      (element) => !element.matches(':focus-within') && document.activeElement !== document.body,
    );
    assert.ok(!isFocusOutside, 'The focus has left the dialog.');
  }
  await takeScreenshot('1-dialog');
  await dialog.getByRole('button', { name: /cancel/i }).press('Enter');
  await waitForFocus(deleteButton);

  beginStep('After the sign-out, the patient opens and closes the list of countries');
  await findButton('Logout').press('Enter');
  const countryButton = findButton(/country/i);
  await countryButton.press('Enter');
  const sheet = page.getByRole('dialog');
  await sheet.getByRole('textbox').click();
  await checkColumnWidth(sheet);
  // Screen readers must not announce the sheet as a slider.
  assert.equal(await page.getByRole('slider').count(), 0);
  await takeScreenshot('2-sheet');
  // The sheet is closed by going back in the browser history, not by a button, and the focus must
  // still return to the button that opened it.
  await page.goBack();
  await waitForFocus(countryButton);

  beginStep(
    'In the booking form, the focus moves to the times of the chosen day, and then to the top of the next page',
  );
  await startSignedIn(await sandbox.createAccount());
  await page.getByRole('tab', { name: 'Account' }).waitFor();
  await openScreen('FormScreen', { formType: 'BookingAppointment', usertag: 'rvillare', fromSearch: true });
  await choose('Online');
  await pickDayFromToday(2);
  // Several times can have PM in their name. The wait needs just one of them to have the focus.
  await waitForFocus(findButton(/PM/));
  await findButton('Continue').press('Enter');
  await waitForFocus(page.getByRole('heading', { name: 'Reason for Consultation' }));
}
