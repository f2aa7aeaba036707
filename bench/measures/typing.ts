import type { Locator } from 'playwright-core';

import { goTo } from '../../e2e/goTo.ts';
import { createSignedInState, startApp } from '../../e2e/startApp.ts';
import { Sandbox } from '../../sandbox/sandbox.ts';
import { buildApp } from '../buildApp.ts';
import {
  createSandboxClient,
  type MeasureContext,
  measureShortestDurations,
  type Result,
  runInNewPage,
  slowDownProcessor,
  waitForIdleNetwork,
} from '../measure.ts';

/** Measures how long a typed letter takes to appear in a long form. */
export async function measure({ browser }: MeasureContext): Promise<Result[]> {
  const sandbox = new Sandbox(buildApp('longForm', { entryFile: 'bench/pages/longForm.ts' }));
  await sandbox.start();
  const account = await createSandboxClient(sandbox).createAccount();

  const typingDuration = await runInNewPage(browser, async (page) => {
    await startApp(page, sandbox.getOrigin('app'), createSignedInState(account));
    await goTo(page, 'FormScreen', { formType: 'TEST' });
    const nameField = page.getByRole('textbox', { name: 'Name 1' });
    await nameField.focus();
    await waitForIdleNetwork(page);
    await slowDownProcessor(page);
    const durations = await measureShortestDurations({ letter: () => measureLetter(nameField) });
    return durations.letter;
  });
  await sandbox.stop();
  return [{ description: 'Type a letter in a form of 35 items', value: typingDuration, budget: 50, unit: 'ms' }];
}

/**
 * Types one letter into the text field, which must be focused. Returns the milliseconds until the browser has painted
 * the letter. Fails if the page no longer contains the field.
 */
const measureLetter = (textField: Locator) =>
  textField.evaluate(
    () =>
      new Promise<number>((resolve) => {
        const startTime = performance.now();
        document.execCommand('insertText', false, 'a');
        // This timer ends after the browser has painted the frame.
        requestAnimationFrame(() => setTimeout(() => resolve(performance.now() - startTime)));
      }),
  );
