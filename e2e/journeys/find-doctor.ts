/*
 * Compares the number of doctors in the results before, during and after filtering. The first
 * count, from the specialty alone, is the reference: filters must lower it, and the same specialty
 * chosen by hand must bring it back. Each later count is read with the previous one as an
 * argument, so that a title that hasn't been updated yet isn't taken for the new result.
 */
import assert from 'node:assert/strict';

import type { JourneyContext } from '../journey.ts';
import { createBasicSteps } from '../steps/basics.ts';

/** A patient searches for a specialty, narrows the results with filters, and books one of the doctors. */
export default async function findDoctor(journey: JourneyContext) {
  const { page, sandbox, beginStep, startSignedIn, takeScreenshot } = journey;
  const { waitForText } = createBasicSteps(page);
  // The last match in document order is taken, so a name that occurs several times doesn't make
  // the click fail. The exact option applies to strings and has no effect on regular expressions.
  const findButton = (name: string | RegExp) => page.getByRole('button', { name, exact: true }).last();
  const press = (buttonName: string | RegExp) => findButton(buttonName).click();
  const tick = (name: string | RegExp) => page.getByRole('checkbox', { name, exact: true }).click();
  /** Waits until the number of doctors in the results differs from the previous number, and returns the new number. */
  const getDoctorCount = async (previousCount?: number) => {
    // With a previous count of 12, the lookahead rejects 'We found 12 doctors' and accepts 'We
    // found 3 doctors'. The space after the number keeps a previous count of 1 from rejecting 12.
    // Without a previous count, the lookahead compares with the word 'undefined', which no number
    // matches.
    const resultTitle = page.getByText(new RegExp(`We found (?!${previousCount} )\\d+ doctor`));
    const [count] = /\d+/.exec(await resultTitle.innerText()) ?? [];
    return Number(count);
  };

  beginStep('The patient types a few letters on Home, and opens the suggested specialty');
  await startSignedIn(await sandbox.createAccount());
  await press(/^Search/);
  await page.getByRole('textbox').fill('card');
  await findButton(/SOCIETY/).waitFor();
  await takeScreenshot('1-suggestions');
  await press('Cardiology SPECIALTY');
  const totalCount = await getDoctorCount();

  beginStep('The patient filters the doctors by city, time and fee, and sees fewer of them');
  await press('More filters');
  await press('Select Location');
  await tick(/Quezon City/);
  await press('Select (1)');
  // The specialty from the search counts as a filter, so one city makes two. The time and the fee
  // below make four.
  await findButton('Apply Filters (2)').waitFor();
  await takeScreenshot('2-filters');
  await tick(/Morning/);
  // Playwright clicks the centre of an element, so this moves the fee to about the middle of its
  // range.
  await page.getByRole('slider').click();
  await findButton('Apply Filters (4)').waitFor();
  await takeScreenshot('3-time-and-fee');
  await press('Apply Filters (4)');
  const filteredCount = await getDoctorCount(totalCount);
  assert.ok(filteredCount < totalCount, `With filters there are ${filteredCount} doctors, without ${totalCount}.`);

  beginStep('The patient clears the filters, chooses the specialty again, and sees all of its doctors');
  await press('More filters');
  await press('Clear All');
  await press('Select Specialty');
  await tick('Cardiology');
  await press('Select (1)');
  await press('Apply Filters (1)');
  // This wait can only end if the total differs from the filtered count, which the check above has
  // established.
  assert.equal(await getDoctorCount(filteredCount), totalCount);

  beginStep('The patient opens the profile of a doctor, and then the booking form');
  await page.getByRole('button', { name: 'View Profile' }).nth(1).click();
  await press(/^Book/i);
  await waitForText('How would you like to consult?');
  await takeScreenshot('4-booking');
}
