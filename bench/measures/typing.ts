import type { Locator } from 'playwright-core';

import { goTo } from '../../e2e/goTo.ts';
import { createSignedInState, startApp } from '../../e2e/startApp.ts';
import { controlClient } from '../../sandbox/controlClient.ts';
import { Sandbox } from '../../sandbox/sandbox.ts';
import { build } from '../build.ts';
import { type Bench, best, onPhone, type Result, settle, slowDown } from '../measure.ts';

/** From a key to the picture with its letter, in a long form. */
export async function measure({ browser }: Bench): Promise<Result[]> {
  const sandbox = new Sandbox(build('longForm', { entry: 'bench/pages/longForm.ts' }));
  await sandbox.start(0);
  const account = await controlClient((...call) => sandbox.ask(...call)).newAccount();

  const letter = await onPhone(browser, async (page) => {
    await startApp(page, sandbox.origin('app'), createSignedInState(account));
    await goTo(page, 'FormScreen', { formType: 'TEST' });
    const field = page.getByRole('textbox', { name: 'Name 1' });
    await field.focus();
    await settle(page);
    await slowDown(page);
    return (await best({ letter: () => timeToType(field) })).letter;
  });
  await sandbox.stop();
  return [{ what: 'Type a letter in a form of 35 items', measured: letter, budget: 50, unit: 'ms' }];
}

const timeToType = (field: Locator) =>
  field.evaluate(
    () =>
      new Promise<number>((resolve) => {
        const start = performance.now();
        document.execCommand('insertText', false, 'a');
        // A task that a frame sets going runs once that frame is painted.
        requestAnimationFrame(() => setTimeout(() => resolve(performance.now() - start)));
      }),
  );
