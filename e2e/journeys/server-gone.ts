import type { Journey } from '../journey.ts';

/** The home page brings the appointments, says when the server is gone, and recovers when asked again. */
export async function travel({ page, sandbox, start, control, picture }: Journey) {
  await start(await control.newAccount());
  await page.getByRole('heading', { name: 'Upcoming' }).waitFor();
  await picture('appointments');

  await sandbox.stop();
  await page.mouse.move(180, 220);
  await page.mouse.down();
  await page.mouse.move(180, 400);
  await page.mouse.up();
  const notice = page.getByText('Your appointments could not be refreshed.');
  await notice.waitFor();
  await picture('gone');

  await sandbox.start(sandbox.port);
  await page.getByRole('button', { name: /retry|try again/i }).click();
  await notice.waitFor({ state: 'detached' });
}
