/*
 * Plays both sides of a consultation: clicks in the browser page stand for the mother, and posts
 * to the sandbox stand for the doctor. The account, the baby's token and the questionnaire are
 * fetched before the first step, and later steps build their paths and checks from them. Each step
 * starts on the screen where the previous one ended, so the steps can't be reordered.
 */
import { allFeaturesOn } from '../../sandbox/features/flags.ts';
import type { JourneyContext } from '../journey.ts';
import { createBasicSteps } from '../steps/basics.ts';
import { checkSignOut } from '../steps/checkSignOut.ts';
import { sendFile } from '../steps/doctor.ts';
import { moveClocksTo, waitForPoll, waitForSandboxCondition } from '../steps/waiting.ts';

/**
 * `pqeid` leads to the appointment of the questionnaire, and `responseid` is one of the private
 * texts for the sign-out check.
 */
type Questionnaire = { responseid: string; pqeid: string };

/** A mother answers the doctor's questions, sees the doctor with her baby, reads the summary and signs out. */
export default async function bringBabyToDoctor(journey: JourneyContext) {
  const { page, sandbox, beginStep, startSignedIn, takeScreenshot } = journey;
  const { press, choose, fill, findText, waitForText, openTab } = createBasicSteps(page);
  const waitForButton = (name: RegExp) => page.getByRole('button', { name }).waitFor();
  await sandbox.post('/flags', allFeaturesOn);
  const account = await sandbox.createAccount({ babies: true });
  const babyToken = account.records.babies[1]?.token ?? '';
  // The tuple type promises at least one questionnaire. With an empty list, the next line would
  // throw.
  const [questionnaire] = await sandbox.get<[Questionnaire]>(`/babybook/${babyToken}/questionnaires`);
  const appointmentPath = `/appointments/${questionnaire.pqeid}`;
  // The fake clock has to be in place before the app starts, so that the app's timers run on it
  // from the beginning.
  await page.clock.install();

  beginStep("The mother opens Gabriel's baby book from Home, and the questions for his consultation from there");
  await startSignedIn(account);
  await press(/introduce you to Gabriel/);
  await press('Skip');
  await waitForButton(/^Vaccines Overdue/);
  await press(/Action needed before your visit/);
  await press('Answer');

  beginStep('The mother answers the questions');
  await choose('Regular check-up');
  await press('Next');
  await page.getByRole('checkbox', { name: 'Breast milk' }).click();
  await choose('Not yet');
  const nextQuestions = [/How often .* poop/, /screen time/, /have allergies/, /any medications/, /other concerns/];
  // After the loop, the last question is on the screen, ready for `fill`. Waiting for each heading
  // keeps the next press from hitting the previous question.
  for (const question of nextQuestions) {
    await press('Next');
    await page.getByRole('heading', { name: question }).waitFor();
  }
  await fill(/other concerns/, 'He drools on his left side.');
  await press('Submit');
  await page.getByRole('dialog').getByRole('button', { name: 'Close' }).click();
  await waitForButton(/^View Summary/);
  await takeScreenshot('1-answered');
  await press('Close');
  await press('Back');
  await waitForButton(/^Gabriel's Baby Book/);
  // A missing element also counts as hidden. The wait for the baby book's button above proves that
  // Home is back, so this check can't pass too early.
  await findText('Action Needed').waitFor({ state: 'hidden' });

  beginStep('On the day of the consultation, the mother sees how many patients are ahead');
  await openTab('Account');
  // The sandbox returns the start time, so the clocks move to exactly that moment and the list
  // says "Today".
  const { starttime } = await sandbox.post<{ starttime: string }>(appointmentPath, { ahead: 1 });
  await moveClocksTo(journey, Date.parse(starttime));
  await openTab('Doctors');
  await press('Consultations');
  await press(/Dalisay.*Today at 10:00 am/s);
  await waitForText('There is 1 person ahead of you');
  await takeScreenshot('2-queue');
  await press('Close');

  beginStep('The doctor measures and vaccinates Gabriel, prescribes a medicine and completes the consultation');
  // The height is in metres: 0.667 appears as 66.7 cm on the dashboard and as 66.70 cm in the
  // summary.
  await sandbox.post(`/babybook/${babyToken}/measurements`, { height: 0.667, weight: 7.9 });
  await sandbox.post(`/babybook/${babyToken}/doses`, { vaccine: 'PCV' });
  await sendFile(sandbox, babyToken, 'prescription');
  // Completing comes last, so the records exist by the time the app learns that the consultation
  // is over.
  await sandbox.post(appointmentPath, { status: 'Complete' });
  const completedConsultation = page.getByRole('button', { name: /^Completed.*Dalisay/s });
  await waitForPoll(journey, { interval: 45_000, newElement: completedConsultation });

  beginStep('A notification about the summary opens the baby book');
  await sandbox.post(`/babybook/${babyToken}/notify`);
  // The press below needs a notification to act on, so wait until the sandbox lists one.
  await waitForSandboxCondition('the phone has a notification about the summary', async () => {
    const phones = await sandbox.get('/push');
    return JSON.stringify(phones).includes('visitsummary');
  });
  await sandbox.post('/push/press');
  await waitForButton(/^Height 66.7 cm Weight 7.9 kg/);
  await waitForButton(/^Vaccines Next Vaccine/);
  await waitForButton(/summary is ready/);
  await takeScreenshot('3-dashboard');

  beginStep('The summary contains the measurements, the vaccine, the prescription and the answers');
  await press(/summary is ready/);
  await waitForButton(/^Height 66.70 cm/);
  await waitForText(/Pneumococcal/);
  await waitForText(/Prescription/);
  await takeScreenshot('4-summary');
  await press(/^Questions from/);
  await press('Next');
  // `checked: true` matches the box only if the answer from the second step was saved.
  await page.getByRole('checkbox', { name: 'Breast milk', checked: true }).waitFor();
  await takeScreenshot('5-answers');
  await page.getByRole('button', { name: 'Back' }).first().click();

  beginStep('The growth chart and the list of vaccines contain what the doctor has recorded');
  await press(/^Weight 7.90 kg/);
  await waitForButton(/^7.9 kg.*Recorded by the doctor/s);
  await takeScreenshot('6-growth');
  await press('Back');
  await press('Back');
  await press(/^Vaccines/);
  await waitForButton(/^(PCV|Pneumococcal.*) Dose 2 • Taken/);
  await takeScreenshot('7-vaccines');
  await press('Back');
  await press('Back');

  const privateTexts = ['Gabriel', 'Reyes', account.accountid, babyToken, questionnaire.responseid];
  await checkSignOut(journey, { firstName: 'Liza', privateTexts });
}
