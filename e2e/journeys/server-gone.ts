import type { Journey } from '../journey.ts';

/** The home page shows the server's time, says when the server is gone, and recovers by itself. */
export async function travel({ page, sandbox, start, control, picture }: Journey) {
  await control.post('/clock', { set: '2031-05-01T16:30:00.000Z' });
  await start(await control.newAccount());
  await page.getByText('May 2, 2031 12:30 AM').waitFor();
  await picture('time');

  await sandbox.stop();
  await page.getByText('The server does not answer').waitFor();
  await picture('gone');

  await sandbox.start(sandbox.port);
  await page.getByText('May 2, 2031 12:30 AM').waitFor();
}
