import { allFeaturesOn } from '../../sandbox/features/flags.ts';
import type { Journey } from '../journey.ts';
import { watchFor } from '../steps/waiting.ts';

/** A health card's member signs in, joins the insurer's queue and comes to her turn. */
export async function travel(journey: Journey) {
  const { page, start, goTo, control, picture } = journey;
  const press = (name: string | RegExp) => page.getByRole('button', { name, exact: true }).click();
  const sees = (text: string) => page.getByText(text).filter({ visible: true }).first().waitFor();
  await control.post('/flags', { app_vxhmodirect: allFeaturesOn.app_vxhmodirect });
  const { mobilenumber } = await control.newAccount();
  await page.clock.install();
  await start();
  await press(/Health Card Member Login/);
  await sees('Choose your provider');
  await picture('1-providers');
  await press(/Rera Doduva/);
  await page.getByLabel('Member ID').fill(`M${mobilenumber.slice(-7)}`);
  await picture('2-member-id');
  await press('Continue');
  const human = page.frameLocator('iframe').getByLabel('I am human');
  await human.click({ trial: true });
  await picture('3-captcha');
  await human.click();
  await sees('your registered contact');
  await page.getByRole('textbox').fill((await control.get<{ code: string }>(`/codes/${mobilenumber}`)).code);

  await sees('Logging you in...');
  await page.getByRole('heading', { name: 'Need a Doctor?' }).waitFor();
  await press(/Rera Doduva/);
  await sees('Dili magamit karon');
  await picture('4-doctors');
  await press('Primary Care');
  await picture('5-confirm');
  const booked = page.waitForResponse((reply) => reply.url().endsWith('/hmoregister/book') && reply.status() === 200);
  await press('Confirm');
  const { requesttoken } = await (await booked).json();
  await sees('Hi, Liza!');
  await watchFor(journey, 7500, page.getByText('YOU ARE CURRENTLY NUMBER'));
  await picture('6-queue');
  await press('Back');
  await sees("You're currently 3rd in line");
  await picture('7-home');

  await control.post(`/appointments/${requesttoken}/accept`);
  await press(/in line/);
  await sees('It’s now your turn, Liza!');
  await page.waitForResponse((reply) => reply.url().includes('/hmoregister/status/'));
  await picture('8-turn');
  await control.post(`/appointments/${requesttoken}`, { status: 'Complete' });
  await sees('Consultation Details');
  await picture('9-over');

  await goTo('hmodirect/memberships');
  await sees('Reyes, Liza Abad');
  await picture('10-memberships');
}
