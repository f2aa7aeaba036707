import type { Journey } from '../journey.ts';
import { bookingSteps } from '../steps/booking.ts';

/** From a complaint, through the assistant's questions, to a booking that carries it. */
export async function travel({ page, start, control, picture }: Journey) {
  const { choose } = bookingSteps(page);
  const press = (name: string) => page.getByRole('button', { name, exact: true, disabled: false }).last().click();
  const say = async (text: string) => {
    await page.getByRole('textbox', { name: 'Message' }).fill(text);
    await press('Send');
  };
  await start(await control.newAccount());
  await press('Talk to our health assistant');
  await page.getByRole('radio', { name: 'Yes' }).click();
  await picture('1-intake');
  await press('Continue');
  await page.frameLocator('iframe').getByLabel('I am human').click();

  await say('Chest pain when I climb stairs');
  await page.getByText('1 of 3').waitFor();
  await picture('2-question');
  for (const answer of ['About a week', 'Mild', 'With effort', 'Yes', 'None']) await press(answer);
  await page.getByRole('group', { name: 'Cardiology' }).waitFor();
  await picture('3-specialties');
  await page.getByRole('group', { name: 'Cardiology' }).getByRole('button').click();
  await page.getByText('Is there anything else I can help you with?').waitFor();
  await picture('4-doctors');

  await page.getByRole('button', { name: 'Book Appointment' }).first().click();
  await page.getByText('How would you like to consult?').waitFor();
  await choose('In-Person');
  await press('Select Date');
  await press('Next month');
  await page
    .getByRole('radio', { name: /, \d{4}$/, disabled: false })
    .last()
    .click();
  await press('CONFIRM DATE');
  await press('Continue');
  await page.locator('textarea', { hasText: 'Chest pain when I climb stairs' }).waitFor();
  await picture('5-booking');
  await page.getByLabel('Home Address').fill('14 Sampaguita Street, Quezon City');
  const booked = page.waitForResponse((reply) => reply.ok() && !!reply.request().postData()?.includes('CHATBOTRESULT'));
  await press('Continue');
  const sent = (await booked).request().postData();
  if (!sent?.includes('Notes: None')) throw new Error('The booking lacks the summary of the chat.');
}
