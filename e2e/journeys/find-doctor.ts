import type { Journey } from '../journey.ts';

/** From Home by a few letters to a specialty, through the filters, to a profile and its booking form. */
export async function travel({ page, start, control, picture }: Journey) {
  const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true }).last();
  const found = async (differsFrom?: number) => {
    const line = page.getByText(new RegExp(`We found (?!${differsFrom} )\\d+ doctor`));
    return Number(/\d+/.exec(await line.innerText())?.[0]);
  };
  await start(await control.newAccount());
  await button(/^Search/).click();
  await page.getByRole('textbox').fill('card');
  await button(/SOCIETY/).waitFor();
  await picture('1-suggestions');
  await button('Cardiology SPECIALTY').click();
  const all = await found();

  await button('More filters').click();
  await button('Select Location').click();
  await page.getByRole('checkbox', { name: 'Quezon City' }).click();
  await button('Select (1)').click();
  await button('Apply Filters (2)').waitFor();
  await picture('2-filters');
  await page.getByRole('checkbox', { name: 'Morning' }).click();
  await page.getByRole('slider').click();
  await button('Apply Filters (4)').waitFor();
  await picture('3-time-and-fee');
  await button('Apply Filters (4)').click();
  const narrowed = await found(all);
  if (narrowed >= all) throw new Error(`The filters left ${narrowed} of ${all} doctors.`);

  await button('More filters').click();
  await button('Clear All').click();
  await button('Select Specialty').click();
  await page.getByRole('checkbox', { name: 'Cardiology', exact: true }).click();
  await button('Select (1)').click();
  await button('Apply Filters (1)').click();
  if ((await found(narrowed)) !== all) throw new Error('Clearing the filters did not bring every doctor back.');

  await page.getByRole('button', { name: 'View Profile' }).nth(1).click();
  await button(/^Book/i).click();
  await page.getByText('How would you like to consult?').waitFor();
  await picture('4-booking');
}
