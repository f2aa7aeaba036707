import type { Journey } from '../journey.ts';
import { labSteps } from '../steps/labs.ts';

/** Tests at home for two patients, from the choice of the service to their results. */
export async function travel({ page, start, goTo, control, picture }: Journey) {
  const { press, choose, fill, shown, sees, openTile, pickTests, pickBirthday, pickCity, pickTime } = labSteps(page);
  async function describe(firstname: string, age: number) {
    await fill('First Name', firstname);
    await fill('Last Name', 'Santos');
    await pickBirthday(/Date of Birth/, age);
    await page.getByRole('radio', { name: 'Female' }).last().click();
  }
  await start(await control.newAccount());
  await openTile(/Ve-Vuvuziziz Lab Services/);
  await choose('Home Service');
  await picture('1-service');
  await press('Continue');

  await pickTests(/Complete Blood/, /Urinalysis/);
  await describe('Maria Clara', 6);
  await picture('2-patient');
  await press('Add more patients');
  await press('Continue');
  await sees('This is a required field');
  await picture('3-missing');
  await page
    .getByRole('button', { name: /^Add lab request/ })
    .last()
    .click();
  await page.getByRole('button', { name: 'Choose', exact: true }).first().click();
  await describe('Liza', 4);
  await page.getByRole('checkbox', { name: 'I am a PWD' }).last().click();
  await sees('Attach a PWD ID');
  await picture('4-second');
  await press('Continue');

  await fill(/^Mobile No/, '9175550123');
  await pickTime('Select Date', '8AM - 10AM');
  await fill(/^House/, '14 Sampaguita Street');
  await pickCity('Select City', 'Baguio');
  await sees('will be available in your area soon');
  await press('OK');
  await sees('Unserviceable area');
  await picture('5-booking');
  await pickCity(/Baguio/, 'Quezon City');
  await press('Continue');

  await sees('Transportation Fee');
  await picture('6-prices');
  await shown('Added Lab Request').scrollIntoViewIfNeeded();
  await picture('7-patients');
  await page.getByRole('checkbox').click();
  await picture('8-consent');
  const booked = page.waitForResponse(
    (reply) => reply.request().method() === 'POST' && reply.url().endsWith('/orders'),
  );
  await press('Finish Booking');
  await sees('Thanks for booking!');
  await picture('9-booked');

  const { orderid } = await (await booked).json();
  await control.post(`/orders/${orderid}/status`, { status: 6 });
  await press('Close');
  await goTo('Tabbed/Files', { currentState: 'LABTESTS' });
  await sees(/Maria Clara Santos/);
  await picture('10-result');
}
