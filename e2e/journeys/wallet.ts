/*
 * Works through the wallet of one new account, where each part changes the balance or cards that
 * the next part sees. A card is added by code, another one is refunded, and points are claimed
 * before they are spent. Each action waits for its confirmation text before the journey goes on.
 */
import type { JourneyContext } from '../journey.ts';
import { createBasicSteps } from '../steps/basics.ts';

/** A patient adds a gift card, asks for the refund of another gift card, and spends rewards points. */
export default async function spendGiftCardsAndPoints(journey: JourneyContext) {
  const { page, sandbox, beginStep, startSignedIn, takeScreenshot } = journey;
  const { press, waitForText } = createBasicSteps(page);

  beginStep('The patient adds a gift card by its code');
  await startSignedIn(await sandbox.createAccount());
  await page.getByRole('tab', { name: 'Account' }).click();
  await waitForText('+120.00');
  await takeScreenshot('1-account');
  await press('Gift Cards');
  await page.getByRole('textbox').fill('GIFT250');
  await press('ADD');
  await waitForText('Added to your wallet.');
  await takeScreenshot('2-added');

  beginStep('The patient gets a refund for another gift card');
  await press(/₱1,000 Gift Card/);
  await waitForText('Terms of Use:');
  await takeScreenshot('3-terms');
  await page.getByRole('link', { name: 'here' }).click();
  await waitForText('Request for a Refund?');
  await takeScreenshot('4-refund');
  await press('Confirm');
  await waitForText(/₱1,000.00 Refunded/);
  await takeScreenshot('5-refunded');
  // The message has to be gone before Escape is pressed.
  await page.getByText('Your request is successful.').waitFor({ state: 'detached' });
  await page.keyboard.press('Escape');

  beginStep('The patient claims rewards points');
  await page.getByRole('tab', { name: 'Rewards' }).click();
  await waitForText('₱500 Gift Card');
  await takeScreenshot('6-rewards');
  await press(/Available Points/);
  await waitForText('Banawe');
  await takeScreenshot('7-points');
  await press('Claim All 120.00 Points');
  await waitForText('Points successfully claimed.');

  beginStep('The patient redeems the points for a gift card');
  // The pattern checks the balance as well: 370.00 includes the 120.00 points just claimed, so it
  // appears only once the claim has been added to the earlier 250.00.
  await press(/Rewards Points.*370\.00/);
  await press(/₱150 Gift Card/);
  await press('Redeem');
  await waitForText('Rewards redeemed successfully.');
  // "Valid Until" tells the card that the patient now owns from the offer pressed above.
  await page.getByRole('button', { name: /Valid Until.*₱150 Gift Card/ }).waitFor();
  await takeScreenshot('8-redeemed');
}
