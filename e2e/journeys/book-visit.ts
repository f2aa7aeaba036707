import { bookingSteps } from '../booking.ts';
import type { Journey } from '../journey.ts';

/** From the results of a search to a clinic visit that the clinic accepts. */
export async function travel({ page, start, goTo, control, picture }: Journey) {
  const { press, choose, pickDay, giveReason } = bookingSteps(page);
  await control.post('/directory/available', { usertag: 'rvillare', available: false });
  const account = await control.newAccount();
  await start(account);
  await goTo('Flow__NativeBooking/SearchResults');
  await page
    .getByRole('group', { name: /Villareal/ })
    .getByRole('button', { name: /^Book/ })
    .click();

  await page.getByText('How would you like to consult?').waitFor();
  await picture('1-type');
  await choose('In-Person');
  await pickDay(2);
  await picture('2-schedule');
  await press('Continue');

  await giveReason('Headaches in the morning');
  await choose('Liza');
  await page.getByLabel('First Name').waitFor();
  await picture('3-profile');
  const booked = page.waitForResponse((reply) => reply.url().endsWith('/appointments/book') && reply.status() === 200);
  await press('Continue');
  const { requestid } = await (await booked).json();
  await page.getByRole('heading', { name: 'Consultation Request' }).waitFor();
  await picture('4-requested');
  await control.post(`/appointments/${requestid}/accept`);
  await goTo('Tabbed');
  await goTo('Flow__Appointments/ConsultationDetails', { data: { requestid, token: account.records.own.token } });
  await page.getByText('All Set for Your Consultation').waitFor();
  await picture('5-accepted');
}
