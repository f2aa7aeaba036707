import type { Journey } from '../journey.ts';

/** The place in today's queue falls until it is the patient's turn. */
export async function travel({ page, start, goTo, control, picture }: Journey) {
  const account = await control.newAccount();
  await page.clock.install();
  await start(account);
  await page.getByRole('heading', { name: 'Need a Doctor?' }).waitFor();
  const { token, accesstoken } = account.records.own;
  const fetched = page.waitForResponse(
    (reply) =>
      reply.url().endsWith('/appointments') && reply.request().headers().authorization === `Token ${accesstoken}`,
  );
  await goTo('Flow__Appointments/ConsultationEventTypeNow', { token });
  const { pqeid } = (await (await fetched).json()).now;
  await page.getByText('There are 2 people ahead of you').waitFor();
  await picture('1-waiting-room');

  const move = async (change: object, shown: string) => {
    await control.post(`/appointments/${pqeid}`, change);
    await page.clock.fastForward(15_000);
    await page.getByText(shown).waitFor();
  };
  await move({ ahead: 1, time: '23:59' }, 'There is 1 person ahead of you');
  await picture('2-one-ahead');
  await move({ ahead: 0, status: 'Serving' }, 'Please standby for your turn.');
  await picture('3-turn');
  await page.getByRole('button', { name: 'Cancel Request' }).scrollIntoViewIfNeeded();
  await picture('4-summary');
}
