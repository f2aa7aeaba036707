import type { Locator } from 'playwright-core';

import type { Journey } from '../journey.ts';

type Stage = Pick<Journey, 'page' | 'control'>;

/** For what only the back end can tell. */
export async function until(what: string, isSo: () => Promise<boolean>) {
  const end = Date.now() + 30_000;
  while (!(await isSo())) {
    if (Date.now() > end) throw new Error(`Waited in vain until ${what}.`);
    await new Promise((resolve) => setTimeout(resolve, 100));
  }
}

/** From now on the app hears what happens to this patient record. */
export const joined = (control: Journey['control'], token: string) =>
  until('the app has joined the record', async () => (await control.get<string[]>('/socket/joined')).includes(token));

/** The phone sleeps until then: both clocks move, and no timer fires. Needs `page.clock.install()` before the start. */
export async function sleepUntil({ page, control }: Stage, instant: number) {
  await control.post('/clock', { set: new Date(instant).toISOString() });
  await page.clock.setSystemTime(instant);
}

/** The patient watches the screen until its next poll, which comes after this pause, shows something. */
export async function watchFor({ page, control }: Stage, pause: number, something: Locator) {
  const letPass = async () => {
    await control.moveClock(pause);
    await page.clock.fastForward(pause);
  };
  await letPass();
  // The pause begins anew after a poll that was still under way.
  await something.waitFor({ timeout: 10_000 }).catch(letPass);
  await something.waitFor();
}
