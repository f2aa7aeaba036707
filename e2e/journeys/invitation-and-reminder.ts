import type { Journey } from '../journey.ts';

/** An invitation leads into the booking form; a reminder is answered with another day; one more has to be verified. */
export async function travel({ page, sandbox, start, goTo, control, picture }: Journey) {
  const press = (name: string | RegExp) => page.getByRole('button', { name, exact: true }).click();
  const account = await control.newAccount();
  const { own, daughters, waiting } = account.records;
  const ask = <Answer>(what: string, token: string, body?: object) =>
    control.post<Answer>(`/accounts/${account.accountid}/${what}/${token}`, body);
  const follow = async (address: string) => {
    await goTo('Tabbed');
    await control.post('/push/link', { address });
  };
  const remind = async (token: string) =>
    follow(`${sandbox.origin('api')}/apptreminder/${(await ask<{ id: string }>('reminders', token)).id}`);

  const { invitetoken } = await ask<{ invitetoken: string }>('invites', own.token, { pesos: 600 });
  await start(account);
  await page.getByRole('heading', { name: 'Need a Doctor?' }).waitFor();
  await goTo('Flow__Appointments/BookingInvite', { invitetoken: 'gone', usertag: own.usertag });
  await page.getByText('no longer available').waitFor();
  await picture('1-unavailable');
  await goTo('Flow__Appointments/BookingInvite', { invitetoken });
  await page.getByText('₱650.00').waitFor();
  await picture('2-invitation');
  await press('Proceed to Book');
  await page.getByRole('button', { name: 'Continue' }).waitFor();
  await picture('3-form');

  await page.reload();
  await page.getByRole('heading', { name: 'Need a Doctor?' }).waitFor();
  await remind(daughters.token);
  await press('I cannot make it');
  await press('Next month');
  await page.getByRole('radio', { disabled: false }).last().click();
  await picture('4-another-day');
  await press(/^Preferred Time/);
  await page.getByRole('dialog').getByText('1:00 AM', { exact: true }).click();
  await picture('5-time');
  await press('OK');
  await press('Reschedule');
  await page.getByText('You have requested to reschedule.').waitFor();
  await picture('6-rescheduled');

  await remind(waiting.token);
  await page.getByRole('button', { name: /^Verify / }).waitFor();
  await picture('7-to-verify');
}
