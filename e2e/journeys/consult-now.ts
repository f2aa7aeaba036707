import { onDemandTiles } from '../../sandbox/features/flags.ts';
import type { Journey } from '../journey.ts';
import { bookingSteps } from '../steps/booking.ts';
import { payOnPage } from '../steps/payOnPage.ts';
import { joined } from '../steps/waiting.ts';

/** From Home to a doctor who is available now and declines, and to another, who is paid, accepts and calls. */
export async function travel({ page, sandbox, start, control, picture }: Journey) {
  const { press, giveReason } = bookingSteps(page);
  const sees = (name: string) => page.getByRole('heading', { name, exact: true }).waitFor();
  async function reserve() {
    const reply = page.waitForResponse((one) => one.url().endsWith('/ondemand/reserve') && one.status() === 200);
    await press('Continue');
    await sees('Complete Your Payment');
    return (await (await reply).json()).id;
  }
  const consult = (name: RegExp) =>
    page
      .getByRole('group', { name })
      .getByRole('button', { name: /^Consult Now/ })
      .click();
  await control.post('/flags', {
    app_vxodconfig: { ...onDemandTiles(sandbox).app_vxodconfig, ODDoctorFetchLimit: 20 },
  });
  await control.post('/directory/available', { usertag: 'rvillare' });
  await start(await control.newAccount({ address: 'Pasig' }));

  await page.getByTestId('faces').waitFor();
  await page.getByRole('button', { name: 'CONSULT NOW' }).scrollIntoViewIfNeeded();
  await picture('1-card');
  await press('CONSULT NOW');
  await page.getByText('UNAVAILABLE').waitFor();
  await picture('2-specialties');
  await press(/Eye Care/);
  await page.getByText('All providers are busy right now.').waitFor();
  await picture('3-nobody');
  await page.getByRole('tab', { name: 'Internal Medicine' }).click();
  await page.getByRole('group', { name: /Villareal/ }).waitFor();
  await picture('4-doctors');
  await consult(/Villareal/);
  await giveReason('Dizzy since this morning');
  const first = await reserve();
  await picture('5-payment');

  await page.getByRole('button', { name: 'Back' }).click();
  await page.getByRole('button', { name: /On-Demand Status/ }).waitFor();
  await press('On-Demand');
  await picture('6-banner');
  await control.post(`/payments/bill-${first}/pay`);
  await control.post(`/ondemand/${first}/decline`, { reason: 'I am with another patient.' });
  await page.getByText('Find Another').waitFor();
  await picture('7-find-another');
  await press(/Find Another/);
  await page.getByText('Here are similar doctors').waitFor();
  await picture('8-declined');

  await consult(/Alcantara/);
  const second = await reserve();
  await payOnPage(page, () => press('PAY NOW'), '₱900.00');
  await sees('Waiting for Approval');
  await picture('9-waiting');
  const { session } = await control.post<{ session: [{ token: string }] }>(`/ondemand/${second}/accept`);
  await sees('Accepted');
  await picture('10-accepted');
  const [{ token }] = session;
  await joined(control, token);
  await control.post(`/sessions/${token}`);
  await page.getByText('is calling...').waitFor();
}
