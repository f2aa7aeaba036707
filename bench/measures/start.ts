import { signedInTo, startApp } from '../../e2e/startApp.ts';
import { controlClient } from '../../sandbox/controlClient.ts';
import type { Sandbox } from '../../sandbox/sandbox.ts';
import { type Bench, best, openSlowPhone, type Result, timeToStart } from '../measure.ts';

/** From nothing to a screen that can be used, next to an empty app on the same packages. */
export async function measure({ browser, app, empty }: Bench): Promise<Result[]> {
  const startOf = (sandbox: Sandbox, text: string, saved?: Record<string, unknown>) =>
    best(async () => {
      const page = await openSlowPhone(browser);
      const time = await timeToStart(page, () => startApp(page, sandbox.origin('app'), saved), text);
      await page.context().close();
      return time;
    });

  const account = await controlClient((...call) => app.ask(...call)).newAccount({ more: 100 });
  const emptyApp = await startOf(empty, 'An empty app');
  const signedOut = await startOf(app, 'Mobile');
  const full = await startOf(app, 'Tessaline', { ...signedInTo(account), ...fiveThousandMessages() });

  return [
    { what: 'Start, signed out, next to an empty app', measured: signedOut / emptyApp, budget: 1.5, unit: 'times' },
    { what: 'Start with 5,000 messages, next to it', measured: full / emptyApp, budget: 1.5, unit: 'times' },
  ];
}

/** A saved state as after years of use: 100 conversations of 50 messages. */
function fiveThousandMessages() {
  const message = (index: number) => ({
    id: `m${index}`,
    message: 'Good morning, doctor. She slept well, the fever is gone since last night.',
    sender: index % 2,
    type: 'text',
    datetime: new Date(Date.UTC(2026, 0, 1, 0, index)).toISOString(),
  });
  const conversation = Array.from({ length: 50 }, (_, index) => message(index));
  return Object.fromEntries(
    Array.from({ length: 100 }, (_, index) => [`Chat/combinedChannel__patient${index}`, conversation]),
  );
}
