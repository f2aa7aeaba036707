import { startApp } from '../../e2e/startApp.ts';
import type { Sandbox } from '../../sandbox/sandbox.ts';
import { type Bench, best, onPhone, type Result, settle, slowDown, timeToOpen } from '../measure.ts';

/** A screen's frame lets it in first and draws the content so many milliseconds later. */
const pause = 133;

/** From the press to the open screen, the first time, when its code has yet to run. */
export async function measure({ browser, app, empty, saved }: Bench): Promise<Result[]> {
  const opening = (sandbox: Sandbox, button: string, text: string, state?: Record<string, unknown>) => () =>
    onPhone(browser, async (page) => {
      await startApp(page, sandbox.origin('app'), state);
      await page.getByRole('button', { name: button }).waitFor();
      await settle(page);
      await slowDown(page);
      return timeToOpen(page.getByRole('button', { name: button }), text);
    });

  const times = await best({
    empty: opening(empty, 'Open a screen', 'An empty screen'),
    frame: opening(app, 'Settings', 'Edit Profile', saved),
    content: opening(app, 'Settings', 'Profile Details', saved),
  });
  return [
    { what: 'Open a screen of the empty app', measured: times.empty, budget: 100, unit: 'ms' },
    { what: 'Open the account', measured: times.frame, budget: 100, unit: 'ms' },
    { what: 'Draw the account after its pause', measured: times.content - pause, budget: 100, unit: 'ms' },
  ];
}
