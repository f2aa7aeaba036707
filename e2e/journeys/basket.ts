import type { Journey } from '../journey.ts';

/** A doctor's prescription becomes a basket, is edited and named, a product joins it, and the checkout opens. */
export async function travel({ page, start, goTo, control, picture }: Journey) {
  const button = (name: string | RegExp) => page.getByRole('button', { name }).first();
  const heading = (name: string) => page.getByRole('heading', { name });
  // Once what fades or slides has come to rest.
  const look = (name: string) => page.waitForTimeout(600).then(() => picture(name));
  const account = await control.newAccount();
  const { token } = account.records.own;
  const { uploadid } = await control.post<{ uploadid: string }>(`/records/${token}/files`, { kind: 'prescription' });
  await control.post('/flags', { app_vxpharmacyv35: true });
  await start(account);

  await goTo('Modal__GenericInstructionModal', {
    __modifierKey: 'Order/Pharmacy',
    prescriptionDetails: { uploadid, token },
  });
  await button('Skip').click();
  await page.getByLabel('Quantity of Metformin').waitFor();
  await look('1-basket');

  await button('Edit').click();
  await button(/^More .*Losartan/).click();
  await button('Restore Items').waitFor();
  await look('2-edit');
  await button('Add More').click();
  await page.getByLabel('Search from our catalog').fill('cetirizine');
  await button('Cetirizine').waitFor();
  await page.getByText('Paracetamol').first().waitFor({ state: 'hidden' });
  await button('Select').click();
  await look('3-sheet-search');
  await button('View Items (4)').click();
  await button('Save to Basket').click();
  await page.getByText('Items successfully added to the prescription').waitFor();

  await button('From Tessaline').click();
  await button('Rename').waitFor();
  await look('4-file');
  await button('Rename').click();
  await page.getByLabel('File name').fill('Maintenance');
  await look('5-rename');
  await button('Save').click();
  await heading('Maintenance').waitFor();
  for (const state of ['visible', 'hidden'] as const) await page.getByText('Prescription renamed').waitFor({ state });
  await button('Back').click();

  await button('Add More').click();
  await look('6-add-more');
  await button('Chose from the Catalog').click();
  await button('Pain & Fever').waitFor();
  await look('7-landing');
  await page.mouse.move(180, 400);
  await page.mouse.wheel(0, 420);
  await look('8-landing-scrolled');
  await page.mouse.wheel(0, -420);
  await button('Pain & Fever').click();
  await button('Add to basket').click();
  await button(/^More .*Paracetamol/).click();
  await look('9-catalogue');
  await button(/Paracetamol.*₱/).click();
  await look('10-product');
  await button('Close').click();

  await button('Basket, 5').click();
  await heading('Non-Prescription Items').scrollIntoViewIfNeeded();
  await look('11-full-basket');
  await button('Continue to Customer Information').click();
  await heading('My Order').waitFor({ state: 'hidden' });
}
