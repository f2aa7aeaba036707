import type { Journey } from '../journey.ts';

/** A gift card is added by its code, another refunded; points are claimed and buy a reward. */
export async function travel({ page, start, control, picture }: Journey) {
  const press = (name: string | RegExp) => page.getByRole('button', { name, exact: true }).click();
  await start(await control.newAccount());
  await page.getByRole('tab', { name: 'Account' }).click();
  await page.getByText('+120.00').waitFor();
  await picture('1-account');

  await press('Gift Cards');
  await page.getByRole('textbox').fill('GIFT250');
  await press('ADD');
  await page.getByText('Added to your wallet.').waitFor();
  await picture('2-added');
  await press(/₱1,000 Gift Card/);
  await page.getByText('Terms of Use:').waitFor();
  await picture('3-terms');
  await page.getByRole('link', { name: 'here' }).click();
  await page.getByText('Request for a Refund?').waitFor();
  await picture('4-refund');
  await press('Confirm');
  await page.getByText(/₱1,000.00 Refunded/).waitFor();
  await picture('5-refunded');

  await page.getByText('Your request is successful.').waitFor({ state: 'detached' });
  await page.keyboard.press('Escape');
  await page.getByRole('tab', { name: 'Rewards' }).click();
  await page.getByText('₱500 Gift Card').waitFor();
  await picture('6-rewards');
  await press(/Available Points/);
  await page.getByText('Banawe').first().waitFor();
  await picture('7-points');
  await press('Claim All 120.00 Points');
  await page.getByText('Points successfully claimed.').waitFor();
  await press(/Rewards Points.*370\.00/);
  await press(/₱150 Gift Card/);
  await press('Redeem');
  await page.getByText('Rewards redeemed successfully.').first().waitFor();
  await page.getByRole('button', { name: /Valid Until.*₱150 Gift Card/ }).waitFor();
  await picture('8-redeemed');
}
