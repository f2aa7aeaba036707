import type { Journey } from '../journey.ts';
import { bookingSteps } from '../steps/booking.ts';

/** A request is taken back from its card; it reads as cancelled only once the server has said so. */
export async function travel({ page, start, control, picture }: Journey) {
  const { press, choose } = bookingSteps(page);
  await start(await control.newAccount());
  await page.getByRole('link', { name: 'View All' }).first().click();
  const openList = (name: string) => page.getByRole('button', { name, exact: true, pressed: false }).click();
  await openList('Consultations');
  await page.getByText('Pending Approval').first().click();
  await page.getByText('Your Booking is Under Review').waitFor();
  await picture('1-request');

  async function cancel() {
    await press('CANCEL Consultation');
    await press(/^Yes$/i);
  }
  await press('Cancel Request');
  await choose('Doctor has not accepted my request');
  await control.fault({ path: '/api/appointments/cancel', status: 500 });
  await cancel();
  await page.getByText('Your Booking is Under Review').waitFor();
  await picture('2-not-cancelled');

  await press('Cancel Request');
  await choose('Doctor has not accepted my request');
  await cancel();
  await page.getByText('Successfully cancelled the appointment').waitFor();
  await picture('3-told');
  await openList('Declined');
  await page.getByText('Cancelled', { exact: true }).first().click();
  await page.getByText('Your consultation was cancelled').waitFor();
  await picture('4-cancelled');
}
