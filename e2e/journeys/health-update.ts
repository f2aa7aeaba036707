import assert from 'node:assert/strict';

import type { Journey } from '../journey.ts';

type Response = { responseid: string; status: string; answers: Record<string, { answer_value: unknown }> };

/** A toddler's check-up is begun, left, taken up after a restart and submitted; then her brother is unwell. */
export async function travel({ page, start, goTo, control, picture }: Journey) {
  await control.post('/flags', { app_vxbabybook: true });
  const account = await control.newAccount({ babies: true });
  const [girl, boy] = account.records.babies.map(({ token }) => token);
  const latest = async (token?: string) => (await control.get<Response[]>(`/babybook/${token}/questionnaires`))[0];
  const press = (name: string) => page.getByRole('button', { name, exact: true }).first().click();
  const choose = (name: string | RegExp) => page.getByRole('radio', { name }).first().click();
  const tick = (name: string) => page.getByRole('checkbox', { name }).click();
  const sheetCloses = () => page.getByRole('dialog').waitFor({ state: 'hidden' });
  const openFromChat = async (selectedToken: string | undefined, button: string) => {
    await page.getByText('Need a Doctor?').waitFor();
    await goTo('Flow__Chat/ChatScreen', { selectedToken });
    // A card takes no press before its state is known.
    const known = page.locator(':not([aria-busy])');
    await page.getByRole('button', { name: button, exact: true }).and(known).last().click();
  };

  await start(account);
  await openFromChat(girl, 'Answer');
  await choose('Regular check-up');
  await picture('01-reason');
  await press('Next');
  await choose('2 to 3 cups');
  await page.getByRole('radiogroup', { name: 'Vegetables' }).getByRole('radio', { name: 'Sometimes' }).click();
  await picture('02-eating');
  await tick('Picky eating');
  await press('Next');
  await choose('Every few days');
  await picture('03-stools');
  await press('Next');
  const slider = page.getByRole('slider');
  const track = await slider.boundingBox();
  await slider.click({ position: { x: 20 + (2.5 / 4) * ((track?.width ?? 0) - 40), y: 18 } });
  await picture('04-screen-time');
  await press('Sleep: Select Time');
  await press('8:30 PM');
  await sheetCloses();
  await press('Wake up: Select Time');
  await page.waitForTimeout(600);
  await picture('04-times');
  await press('6:00 AM');
  await sheetCloses();
  await press('Back');
  await page.getByText('All changes will be saved automatically').waitFor();
  await page.waitForTimeout(600);
  await picture('05-leaving');
  await press('Okay');
  await page.getByRole('button', { name: 'Resume' }).waitFor();

  await page.reload();
  await openFromChat(girl, 'Resume');
  await page.getByRole('button', { name: 'Wake up: 6:00 AM' }).waitFor();
  await picture('06-resumed');
  await press('Next');
  await tick('None');
  await press('Next');
  await choose('Yes');
  await press('+ Egg');
  await picture('07-allergies');
  await press('Next');
  await choose('No');
  await press('Next');
  await page.getByRole('textbox', { name: /other concerns/ }).fill('She snores.');
  await press('Submit');
  await page.getByText('Form submitted successfully!').waitFor();
  await page.waitForTimeout(600);
  await picture('08-submitted');
  await press('Close');
  await page.getByRole('button', { name: 'View Summary' }).nth(1).waitFor();
  assert.deepEqual((await latest(girl))?.answers, {
    reason: { answer_value: 'c1-regular_checkup', extra_data: { progress: 7 / 8 } },
    milk_quantity: { answer_value: 'c2-2_to_3_cups' },
    food_groups_vegetables: { answer_value: 'c2-sometimes' },
    feeding_concerns: { answer_value: ['c1-picky'] },
    poop_frequency: { answer_value: 'c2-every_few_days' },
    screen_time: { answer_value: 'c6-2p5_hours' },
    bedtime_start: { answer_value: '8:30 PM' },
    bedtime_end: { answer_value: '6:00 AM' },
    development_red_flags: { answer_value: ['c6-no_development_red_flags'] },
    has_allergies: { answer_value: 'c1-yes_allergies' },
    allergies: { answer_value: ['Egg'] },
    medications: { answer_value: [''], extra_data: { fieldMedications: 'id_option_no' } },
    specific_concerns: { answer_value: 'She snores.', extra_data: { fieldDisabledSuggestions: [] } },
  });

  await goTo('profile/healthUpdate', { responseid: (await latest(boy))?.responseid });
  await choose('Regular check-up');
  await press('Next');
  await tick('Formula');
  await page.getByRole('textbox', { name: 'Amount' }).fill('120');
  await press('Unit: oz');
  await press('ml');
  await sheetCloses();
  await picture('09-milk');
  await page.keyboard.press('Escape');
  await choose(/feeling well/);
  await press('Next');
  await tick('Fever');
  await tick('Other');
  await page.getByRole('textbox', { name: 'Please specify:' }).fill('Pulls at his ear');
  await picture('10-symptoms');
  await press('Next');
  await page.getByRole('textbox', { name: /temperature/ }).fill('38,5');
  await press('Select Date');
  await page.waitForTimeout(1000);
  await choose(/ 1, \d{4}$/);
  await picture('11-calendar');
  await press('Select');
  await sheetCloses();
  await page.getByRole('button', { name: / 1, \d{4}$/ }).waitFor();
  await picture('12-timeline');
  await press('Next');
  await press('Next');
  await press('Submit');
  await page.getByText('Form submitted successfully!').waitFor();
  const { status, answers } = (await latest(boy)) ?? {};
  assert.deepEqual(
    [status, answers?.highest_temp?.answer_value, answers?.amount_per_intake?.answer_value],
    ['completed', 38.5, '120 ml'],
  );
  assert.match(String(answers?.symptoms_onset?.answer_value), /-(28|29|30|31)T16:00:00\.000Z$/);
}
