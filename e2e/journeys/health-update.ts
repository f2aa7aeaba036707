/*
 * Fills in two questionnaires as a parent, and then reads from the sandbox what the doctor would
 * receive. The girl's questionnaire is interrupted in the middle and resumed from the chat after a
 * reload, so the answers must survive outside the page's memory. The boy's is opened directly by
 * its id, and its reason is changed halfway. The tokens of the two babies select whose
 * questionnaire is fetched, and the final checks compare stored values with what was pressed or
 * typed.
 */
import assert from 'node:assert/strict';

import type { JourneyContext } from '../journey.ts';
import { createBasicSteps } from '../steps/basics.ts';

/**
 * The answers are keyed by question. The type of a value is unknown, because it varies: a string,
 * a list or a number.
 */
type Questionnaire = { responseid: string; status: string; answers: Record<string, { answer_value: unknown }> };

/**
 * A parent answers the questions before a toddler's check-up, with a break and a restart of the app in between. Then
 * the parent answers the questions about the toddler's ill brother.
 */
export default async function answerHealthQuestions(journey: JourneyContext) {
  const { page, sandbox, beginStep, startSignedIn, openScreen, takeScreenshot } = journey;
  const { waitForText, waitForHome, waitForAnimations } = createBasicSteps(page);
  // Takes the first match, so that a name that occurs more than once doesn't make the click fail.
  const press = (name: string) => page.getByRole('button', { name, exact: true }).first().click();
  const choose = (name: string | RegExp) => page.getByRole('radio', { name }).first().click();
  const tick = (name: string) => page.getByRole('checkbox', { name }).click();
  // A sheet that is still closing can cover the form, so the journey waits for this before it goes
  // on.
  const waitUntilSheetIsClosed = () => page.getByRole('dialog').waitFor({ state: 'hidden' });
  await sandbox.post('/flags', { app_vxbabybook: true });
  const account = await sandbox.createAccount({ babies: true });
  const [girlToken, boyToken] = account.records.babies.map(({ token }) => token);
  // Takes the first item of the list as the latest one. An empty list gives undefined, which is
  // why the callers use optional chaining.
  const getLatestQuestionnaire = async (babyToken?: string) => {
    const [latestQuestionnaire] = await sandbox.get<Questionnaire[]>(`/babybook/${babyToken}/questionnaires`);
    return latestQuestionnaire;
  };
  // Opens the questionnaire from the girl's chat. The last matching button is pressed, since a
  // chat can hold older messages with the same button. The wait for Home comes first, so it works
  // right after a sign-in as well as after a reload.
  const openFromChat = async (buttonName: string) => {
    await waitForHome();
    await openScreen('Flow__Chat/ChatScreen', { selectedToken: girlToken });
    // The button does nothing while the chat loads the state of the questionnaire.
    const readyElement = page.locator(':not([aria-busy])');
    await page.getByRole('button', { name: buttonName, exact: true }).and(readyElement).last().click();
  };

  beginStep('The parent opens the questions from the chat, and answers those about eating');
  await startSignedIn(account);
  await openFromChat('Answer');
  await choose('Regular check-up');
  await takeScreenshot('01-reason');
  await press('Next');
  await choose('2 to 3 cups');
  await page.getByRole('radiogroup', { name: 'Vegetables' }).getByRole('radio', { name: 'Sometimes' }).click();
  await takeScreenshot('02-eating');
  await tick('Picky eating');
  await press('Next');
  await choose('Every few days');
  await takeScreenshot('03-stools');
  await press('Next');

  beginStep('The parent answers the questions about screen time and sleep');
  const slider = page.getByRole('slider');
  const sliderBox = await slider.boundingBox();
  const trackMargin = 20;
  // The track is shorter than the element by 20 pixels at both ends. For a width of 340 the track
  // is 300, and 2.5 hours is at 20 + 0.625 * 300 = 207.5.
  const trackWidth = (sliderBox?.width ?? 0) - 2 * trackMargin;
  // The slider goes from 0 to 4 hours. Press the slider at 2.5 hours.
  await slider.click({ position: { x: trackMargin + (2.5 / 4) * trackWidth, y: 18 } });
  await takeScreenshot('04-screen-time');
  await press('Sleep: Select Time');
  await press('8:30 PM');
  await waitUntilSheetIsClosed();
  await press('Wake up: Select Time');
  await waitForAnimations();
  await takeScreenshot('04-times');
  await press('6:00 AM');
  await waitUntilSheetIsClosed();

  beginStep('The parent leaves the questions, and the app says that it has saved the answers');
  await press('Back');
  await waitForText('All changes will be saved automatically');
  await waitForAnimations();
  await takeScreenshot('05-leaving');
  await press('Okay');
  // The changed button shows that the chat knows of the unfinished questionnaire, so the reload
  // doesn't come too early.
  await page.getByRole('button', { name: 'Resume' }).waitFor();

  beginStep('After a restart of the app, the parent continues with the next question');
  await page.reload();
  await openFromChat('Resume');
  // The time that was chosen before the reload is part of the button's name, so this wait proves
  // that the answer was restored.
  await page.getByRole('button', { name: 'Wake up: 6:00 AM' }).waitFor();
  await takeScreenshot('06-resumed');
  await press('Next');
  await tick('None');
  await press('Next');
  await choose('Yes');
  await press('+ Egg');
  await takeScreenshot('07-allergies');
  await press('Next');
  await choose('No');
  await press('Next');
  await page.getByRole('textbox', { name: /other concerns/ }).fill('She snores.');
  await press('Submit');
  await waitForText('Form submitted successfully!');
  await waitForAnimations();
  await takeScreenshot('08-submitted');
  await press('Close');
  // The second match exists only when there are at least two such buttons, so a single one doesn't
  // end the wait.
  await page.getByRole('button', { name: 'View Summary' }).nth(1).waitFor();

  beginStep('The doctor receives all answers');
  const girlQuestionnaire = await getLatestQuestionnaire(girlToken);
  // The whole object is compared, so a missing, changed or additional answer fails. The values are
  // the stored codes of the choices, not their labels: 'Sometimes' becomes 'c2-sometimes', and 2.5
  // hours becomes 'c6-2p5_hours'.
  assert.deepEqual(girlQuestionnaire?.answers, {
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

  beginStep("The parent answers the questions about the brother's milk");
  // The questionnaire is fetched before it is answered, as its id is needed to open it.
  const boyQuestionnaire = await getLatestQuestionnaire(boyToken);
  await openScreen('profile/healthUpdate', { responseid: boyQuestionnaire?.responseid });
  await choose('Regular check-up');
  await press('Next');
  await tick('Formula');
  await page.getByRole('textbox', { name: 'Amount' }).fill('120');
  // The name of the button contains the current unit, so this also expects oz as the initial one.
  // The number and the chosen unit are stored together, as '120 ml'.
  await press('Unit: oz');
  await press('ml');
  await waitUntilSheetIsClosed();
  await takeScreenshot('09-milk');
  await page.keyboard.press('Escape');

  beginStep('The parent changes the reason to an illness, and describes the symptoms');
  // The form is back at the question about the reason here. The new answer leads to other
  // questions, but the amount of milk must be kept, which the last step checks.
  await choose(/feeling well/);
  await press('Next');
  await tick('Fever');
  await tick('Other');
  await page.getByRole('textbox', { name: 'Please specify:' }).fill('Pulls at his ear');
  await takeScreenshot('10-symptoms');
  await press('Next');
  // The decimal comma is deliberate input: the stored value has to be the number 38.5.
  await page.getByRole('textbox', { name: /temperature/ }).fill('38,5');
  await press('Select Date');
  await waitForAnimations();
  // The space before the 1 excludes other days that end in 1: ' 1, 2030' matches, and ' 11, 2030'
  // or ' 21, 2030' doesn't.
  await choose(/ 1, \d{4}$/);
  await takeScreenshot('11-calendar');
  await press('Select');
  await waitUntilSheetIsClosed();
  // After the choice, the button is named after the date, which shows that the form has taken it
  // over.
  await page.getByRole('button', { name: / 1, \d{4}$/ }).waitFor();
  await takeScreenshot('12-timeline');
  await press('Next');
  await press('Next');
  await press('Submit');
  await waitForText('Form submitted successfully!');

  beginStep('The doctor receives the temperature as a number, the amount of milk and the first day of the symptoms');
  // Without a questionnaire, the empty object makes status undefined, and the first check fails
  // with a clear message instead of a type error.
  const { status, answers } = (await getLatestQuestionnaire(boyToken)) ?? {};
  assert.equal(status, 'completed');
  assert.equal(answers?.highest_temp?.answer_value, 38.5);
  assert.equal(answers?.amount_per_intake?.answer_value, '120 ml');
  // The parent has picked the first day of a month in the Philippines, which begins at 16:00 UTC on the previous day.
  assert.match(String(answers?.symptoms_onset?.answer_value), /-(28|29|30|31)T16:00:00\.000Z$/);
}
