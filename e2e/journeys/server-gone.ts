/*
 * Stops and restarts the sandbox under an open list, and uses the outcome of the account request
 * as proof that each pull reached the network.
 */
import type { Journey } from '../journey.ts';

/** The list of consultations stays while the server is gone, and follows it again once it is back. */
export async function travel({ page, sandbox, start, control, picture }: Journey) {
  const pull = async () => {
    await page.mouse.move(180, 260);
    await page.mouse.down();
    await page.mouse.move(180, 460);
    await page.mouse.up();
  };
  const accountRead = (outcome: 'requestfailed' | 'requestfinished') =>
    page.waitForEvent(outcome as 'requestfailed', (request) => request.url().endsWith('/api/patient/account'));

  await start(await control.newAccount());
  await page.getByRole('link', { name: 'View All' }).first().click();
  const invitation = page.getByText('Your confirmation needed');
  await invitation.waitFor();

  await sandbox.stop();
  // Listening starts before the pull, so a request that fails at once is still noticed.
  await Promise.all([accountRead('requestfailed'), pull()]);
  await page.getByRole('progressbar').waitFor({ state: 'detached' });
  await invitation.waitFor();
  await picture('gone');

  // The same port keeps the addresses that the open page already uses valid.
  await sandbox.start(sandbox.port);
  await Promise.all([accountRead('requestfinished'), pull()]);
}
