import type { Journey } from '../journey.ts';
import { bookingSteps } from '../steps/booking.ts';

/** A health card pays: its letter is refused once, and goes through with the right number. */
export async function travel({ page, start, goTo, control, picture }: Journey) {
  const { press, choose, pickDay, giveReason } = bookingSteps(page);
  await page.context().grantPermissions(['camera', 'microphone']);
  await start(await control.newAccount());
  await goTo('FormScreen', { formType: 'BookingAppointment', usertag: 'rvillare' });
  await choose('In-Person');
  await choose('YES');
  await press('OK');
  await press('Choose your Health Card');
  await choose('Maagap Health');
  await picture('1-cards');
  await press('Choose');
  await pickDay(2);
  await press('Continue');
  await giveReason('Yearly check-up');
  await choose('Liza');
  await press('Continue');

  await choose('NO, I ALREADY HAVE AN LOA');
  await page.getByLabel('Member ID').fill('M20417');
  await page.getByLabel('LOA No.').fill('L5531-6');
  await picture('2-letter');
  await press(/Upload LOA file/);
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), press('Files')]);
  await chooser.setFiles(`${import.meta.dirname}/../../sandbox/samples/guide.pdf`);
  await press('Attach');
  await page.getByText('Provide these details to Maagap Health').evaluate((heading) => heading.scrollIntoView());
  await picture('3-guide');
  await press('Submit');
  await page.getByRole('heading', { name: 'LOA number does not exist' }).waitFor();
  await picture('4-refused');
  await page.getByRole('dialog').getByRole('button', { name: 'Close' }).click();

  await page.getByLabel('LOA No.').fill('L5531');
  await press('Submit');
  await page.getByRole('heading', { name: 'Consultation Request' }).waitFor();
  await picture('5-requested');
}
