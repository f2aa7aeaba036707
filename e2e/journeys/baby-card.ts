import type { JourneyContext } from '../journey.ts';
import { createBasicSteps } from '../steps/basics.ts';

/**
 * A parent opens a baby book, and looks at the card of each baby on Home. One card asks the parent to answer the
 * doctor's questions before a consultation.
 */
export default async function viewBabyCards(journey: JourneyContext) {
  const { page, sandbox, beginStep, startSignedIn, openScreen, takeScreenshot } = journey;
  const { waitForText, waitForAnimations } = createBasicSteps(page);
  const press = (name: string | RegExp) => page.getByRole('button', { name }).first().click();
  const waitUntilSheetIsClosed = () => page.getByRole('dialog').waitFor({ state: 'hidden' });
  const chooseOnCard = async (option: string) => {
    await press(/'s Baby Book/);
    await page.getByRole('radio', { name: option }).click();
  };
  await sandbox.post('/flags', { app_vxbabybook: true });
  const account = await sandbox.createAccount({ babies: true });

  beginStep("The doctor's invitation on Home leads to the baby book");
  await startSignedIn(account);
  await waitForText(/introduce you to \w+'s baby book/);
  await takeScreenshot('1-invitation');
  await press(/introduce you/);
  await press('Skip');
  await waitUntilSheetIsClosed();
  await press('Back');
  // Wait until Home has finished the updates that start when the patient returns to it.
  await page.waitForTimeout(2000);

  beginStep('The card on Home shows the next vaccine of Mia, and then her height and weight');
  await chooseOnCard('Mia Reyes');
  await press('SELECT');
  await waitForText('Next Vaccine');
  await waitUntilSheetIsClosed();
  await takeScreenshot('2-card');
  await chooseOnCard('Height & Weight');
  await waitForAnimations();
  await takeScreenshot('3-sheet');
  await press('SELECT');
  await waitForText(/^[\d.]+ cm$/);
  await waitUntilSheetIsClosed();
  await takeScreenshot('4-growth');

  beginStep('The card of Gabriel asks the parent to answer questions before his consultation');
  await chooseOnCard('Gabriel Reyes');
  await press('SELECT');
  await waitForText('Action Needed');
  await waitUntilSheetIsClosed();
  await takeScreenshot('5-questions');

  beginStep('The consultation and the chat also show these questions');
  const gabrielToken = account.records.babies[1]?.token;
  const [questionnaire] = await sandbox.get<{ pqeid: string }[]>(`/babybook/${gabrielToken}/questionnaires`);
  const requestid = questionnaire?.pqeid.replace('queue-', '');
  await openScreen('Flow__Appointments/ConsultationDetails', { data: { token: gabrielToken, requestid } });
  await waitForText('Just a couple of quick steps:');
  await takeScreenshot('6-appointment');
  await openScreen('Flow__Chat/ChatScreen', { selectedToken: gabrielToken });
  await waitForText('View Your Baby Book');
  await page.getByRole('button', { name: 'Answer', exact: true }).waitFor();
  await takeScreenshot('7-chat');
}
