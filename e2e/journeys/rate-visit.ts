import type { Journey } from '../journey.ts';

type Booked = { requestid: string; pqeid: string; surveyinfo: { surveyid: string } };

/** A finished visit asks by notification and by link, and is rated from its card; a request is cancelled. */
export async function travel({ page, sandbox, start, goTo, control, picture }: Journey) {
  const button = (name: string | RegExp) => page.getByRole('button', { name }).last();
  const stars = (count: number) => page.getByRole('radio', { name: `${count} stars` });
  const account = await control.newAccount();
  const today = page.waitForResponse(
    async (reply) => reply.url().endsWith('/api/appointments') && (await reply.json()).now,
  );
  const asked = page.waitForResponse(
    async (reply) => reply.url().endsWith('/appointments/requests') && (await reply.json())[0],
  );
  await start(account);
  const { pqeid }: Booked = (await (await today).json()).now;
  const [request]: [Booked] = await (await asked).json();
  const { surveyid } = (await control.post<Booked>(`/appointments/${pqeid}`, { status: 'Complete' })).surveyinfo;

  // Spares the wait for the list's next refresh.
  await control.post('/push', { opened: true, data: { type: 'bookingaccept', token: account.records.own.token } });
  await button(/^Consultations$/i).click();
  await button(/^Rate/i).waitFor();

  await control.post('/push', { opened: true, data: { surveyid } });
  await button('Yes, it is done').waitFor();
  await picture('1-done');
  await button(/^No$/i).click();
  await page.getByRole('radio', { name: 'Doctor did not show up' }).click();
  await picture('2-not-completed');
  await button('Back').click();
  await button('Skip this for now').click();

  await control.post('/push/link', { address: `${sandbox.origin('site')}/?surveyid=${surveyid}` });
  await button('Yes, it is done').click();
  await stars(3).first().click();
  await picture('3-stars');
  await stars(5).last().click();
  await page.getByRole('checkbox', { name: 'Other' }).click();
  await page.getByRole('textbox').fill('A little hurried');
  await picture('4-improve');
  await page.keyboard.press('Escape');
  await button('Yes, exit').click();

  await button(/^Rate/i).click();
  await button('Yes, it is done').click();
  await page.getByRole('checkbox', { name: 'Other', checked: true }).waitFor();
  await stars(5).first().click();
  await page.getByRole('radio', { name: 'Good Communicator' }).click();
  await page.locator('[style*="translateX(33px)"]').waitFor();
  await picture('5-compliment');
  await button('Submit').click();
  await button('Close this').click();
  const { response } = await control.get<{ response: object }>(`/surveys/${surveyid}`);
  const given = { consultexperience: 5, callquality: 5, describedoctor: [2] };
  const nothingElse = { consultopenfeedback: '', consultimprove: [], consultimproveothers: '' };
  if (JSON.stringify(response) !== JSON.stringify({ ...given, ...nothingElse }))
    throw new Error(`The server holds ${JSON.stringify(response)}`);
  await button(/^Book/i).waitFor();
  await button(/^Rate/i).waitFor({ state: 'hidden' });

  const { token } = account.records.daughters;
  await goTo('FormScreen', {
    formType: 'AppointmentCancellation',
    _eventType: 'pending',
    requestid: request.requestid,
    token,
  });
  await page.getByRole('radio', { name: 'Doctor has not accepted my request' }).click();
  await picture('6-cancel');
  await button('CANCEL Consultation').click();
  await button(/^Yes$/i).click();
  await page.getByText('Successfully cancelled the appointment').waitFor();
}
