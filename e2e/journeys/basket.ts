/*
 * Follows a basket from a prescription to the door of the checkout, with edits, a new file name
 * and a catalog product on the way. The sandbox creates the prescription first, because the
 * opening screen needs its `uploadid`. There are no assertions on values: a wait that finds
 * nothing times out and fails the journey. Item counts in button names depend on what earlier
 * steps added, so a change in one step can break a later one.
 */
import type { JourneyContext } from '../journey.ts';
import { createBasicSteps } from '../steps/basics.ts';
import { sendFile } from '../steps/doctor.ts';

export default async function fillBasket(journey: JourneyContext) {
  const { page, sandbox, beginStep, startSignedIn, openScreen, takeScreenshot } = journey;
  const { waitForText, waitForAnimations } = createBasicSteps(page);
  // A string name also matches longer names that contain it, and Playwright refuses to click when
  // several elements match. `first` settles on one of them.
  const findButton = (name: string | RegExp) => page.getByRole('button', { name }).first();
  const findHeading = (name: string) => page.getByRole('heading', { name });
  const press = (buttonName: string | RegExp) => findButton(buttonName).click();
  const captureAfterAnimations = async (screenshotName: string) => {
    await waitForAnimations();
    await takeScreenshot(screenshotName);
  };
  const account = await sandbox.createAccount();
  const { token: recordToken } = account.records.own;
  const { uploadid } = await sendFile(sandbox, recordToken, 'prescription');
  await sandbox.post('/flags', { app_vxpharmacyv35: true });

  beginStep("The patient orders the medicines of a doctor's prescription");
  await startSignedIn(account);
  await openScreen('Modal__GenericInstructionModal', {
    __modifierKey: 'Order/Pharmacy',
    prescriptionDetails: { uploadid, token: recordToken },
  });
  await press('Skip');
  await page.getByLabel('Quantity of Metformin').waitFor();
  await captureAfterAnimations('1-basket');

  beginStep('The patient changes a quantity and adds a medicine to the prescription');
  await press('Edit');
  await press(/^More .*Losartan/);
  await findButton('Restore Items').waitFor();
  await captureAfterAnimations('2-edit');
  await press('Add More');
  await page.getByLabel('Search from our catalog').fill('cetirizine');
  await findButton('Cetirizine').waitFor();
  // Cetirizine may be listed before the search takes effect. Once Paracetamol is gone, the list is
  // filtered, and the first "Select" belongs to the right medicine.
  await page.getByText('Paracetamol').first().waitFor({ state: 'hidden' });
  await press('Select');
  await captureAfterAnimations('3-sheet-search');
  // Three prescribed medicines plus cetirizine make 4. The higher quantity of Losartan doesn't
  // count, because the number is one of items.
  await press('View Items (4)');
  await press('Save to Basket');
  await waitForText('Items successfully added to the prescription');

  beginStep('The patient renames the prescription');
  await press('From Tessaline');
  await findButton('Rename').waitFor();
  await captureAfterAnimations('4-file');
  await press('Rename');
  await page.getByLabel('File name').fill('Maintenance');
  await captureAfterAnimations('5-rename');
  await press('Save');
  await findHeading('Maintenance').waitFor();
  const successMessage = page.getByText('Prescription renamed');
  // Wait for the message to appear before waiting for it to vanish. The second wait alone would
  // pass at once if the message weren't there yet.
  await successMessage.waitFor();
  await successMessage.waitFor({ state: 'hidden' });
  await press('Back');

  beginStep('The patient adds a product from the catalog');
  await press('Add More');
  await captureAfterAnimations('6-add-more');
  await press('Chose from the Catalog');
  await findButton('Pain & Fever').waitFor();
  await captureAfterAnimations('7-landing');
  // Wheel events go to whatever is under the pointer, so it has to be over the page's content
  // first.
  await page.mouse.move(180, 400);
  await page.mouse.wheel(0, 420);
  await captureAfterAnimations('8-landing-scrolled');
  await page.mouse.wheel(0, -420);
  await press('Pain & Fever');
  await press('Add to basket');
  await press(/^More .*Paracetamol/);
  await captureAfterAnimations('9-catalogue');
  await press(/Paracetamol.*₱/);
  await captureAfterAnimations('10-product');
  await press('Close');

  beginStep('The basket contains the prescription and the product, and the patient continues to the checkout');
  // The 4 items of the prescription plus Paracetamol make 5. Its raised quantity again adds
  // nothing.
  await press('Basket, 5');
  await findHeading('Non-Prescription Items').scrollIntoViewIfNeeded();
  await captureAfterAnimations('11-full-basket');
  await press('Continue to Customer Information');
  await findHeading('My Order').waitFor({ state: 'hidden' });
}
