import type { Journey } from '../journey.ts';

/** From the doctor's invitation to the card on Home, its previews, and the questions before a visit. */
export async function travel({ page, start, goTo, control, picture }: Journey) {
  await control.post('/flags', { app_vxbabybook: true });
  const account = await control.newAccount({ babies: true });
  await start(account);
  const press = (name: string | RegExp) => page.getByRole('button', { name }).first().click();
  const choose = async (option: string) => {
    await press(/'s Baby Book/);
    await page.getByRole('radio', { name: option }).click();
  };

  await page.getByText(/introduce you to \w+'s baby book/).waitFor();
  await picture('1-invitation');
  await press(/introduce you/);
  await press('Skip');
  await page.getByRole('dialog').waitFor({ state: 'hidden' });
  await press('Back');
  await page.waitForTimeout(2000);
  await choose('Mia Reyes');
  await press('SELECT');
  await page.getByText('Next Vaccine').waitFor();
  await page.getByRole('dialog').waitFor({ state: 'hidden' });
  await picture('2-card');
  await choose('Height & Weight');
  await page.waitForTimeout(600);
  await picture('3-sheet');
  await press('SELECT');
  await page.getByText(/^[\d.]+ cm$/).waitFor();
  await page.getByRole('dialog').waitFor({ state: 'hidden' });
  await picture('4-growth');

  await choose('Gabriel Reyes');
  await press('SELECT');
  await page.getByText('Action Needed').waitFor();
  await page.getByRole('dialog').waitFor({ state: 'hidden' });
  await picture('5-questions');

  const token = account.records.babies[1]?.token;
  const [questions] = await control.get<{ pqeid: string }[]>(`/babybook/${token}/questionnaires`);
  const requestid = questions?.pqeid.replace('queue-', '');
  await goTo('Flow__Appointments/ConsultationDetails', { data: { token, requestid } });
  await page.getByText('Just a couple of quick steps:').waitFor();
  await picture('6-appointment');
  await goTo('Flow__Chat/ChatScreen', { selectedToken: token });
  await page.getByText('View Your Baby Book').waitFor();
  await page.getByRole('button', { name: 'Answer', exact: true }).waitFor();
  await picture('7-chat');
}
