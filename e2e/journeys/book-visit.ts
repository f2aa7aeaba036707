import type { Journey } from '../journey.ts';
import { bookingSteps } from '../steps/booking.ts';

const day = 24 * 3_600_000;

/** From a search on Home to a clinic visit that the clinic accepts, and on its day through the queue to one's turn. */
export async function travel({ page, start, control, picture }: Journey) {
  const { press, choose, findAndBook, pickDay, giveReason } = bookingSteps(page);
  await control.post('/directory/available', { usertag: 'rvillare', available: false });
  await page.clock.install();
  await start(await control.newAccount());
  await findAndBook('Villareal');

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
  await page.getByText('Your Booking is Under Review').waitFor();
  await picture('4-requested');

  await control.post(`/appointments/${requestid}/accept`, { time: '23:55' });
  await press('Close');
  await page.getByRole('button', { name: /Request Accepted.*at 11:55 pm/s }).click();
  await page.getByText('All Set for Your Consultation').waitFor();
  await picture('5-accepted');
  await press('Close');

  await control.post(`/appointments/${requestid}`, { ahead: 2 });
  await control.moveClock(2 * day);
  await page.clock.fastForward(2 * day);
  await page.getByText('Today at 11:55 pm').click();
  await page.getByText('There are 2 people ahead of you').waitFor();
  await picture('6-queue');

  const move = async (change: object, shown: string) => {
    await control.post(`/appointments/${requestid}`, change);
    await page.clock.fastForward(15_000);
    await page.getByText(shown).waitFor();
  };
  await move({ ahead: 1 }, 'There is 1 person ahead of you');
  await move({ ahead: 0, status: 'Serving' }, 'You may visit your provider now');
  await picture('7-turn');
}
