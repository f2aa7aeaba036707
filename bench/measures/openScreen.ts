/*
 * Times how long a text takes to appear after a press on a button or tab in a newly started app.
 * The helpers inside `measure` differ in the sandbox, the button and the awaited text, and they
 * all pass through `measureOpening`, which prepares the page before the press. The shortest
 * durations then become rows with budgets in milliseconds.
 */
import type { Locator, Page } from 'playwright-core';

import { startApp } from '../../e2e/startApp.ts';
import type { Sandbox } from '../../sandbox/sandbox.ts';
import {
  type MeasureContext,
  measurePress,
  measureShortestDurations,
  type Result,
  runInNewPage,
  type SavedState,
  slowDownProcessor,
  waitForIdleNetwork,
} from '../measure.ts';

/** In milliseconds. A screen first opens with its header, and renders its content after this time. */
const contentDelay = 133;

type Opening = {
  sandbox: Sandbox;
  savedState?: SavedState;
  /**
   * May return a promise, because some buttons only appear after another press.
   */
  findButton: (page: Page) => Locator | Promise<Locator>;
  /** The screen counts as open when this text is visible. */
  text: string;
};

/** Measures how long screens take to open for the first time, when the app also has to load their code. */
export async function measure(context: MeasureContext): Promise<Result[]> {
  const { browser, appSandbox, emptyAppSandbox, savedState } = context;

  const measureOpening = ({ sandbox, savedState: initialState, findButton, text }: Opening) =>
    runInNewPage(browser, async (page) => {
      // The order matters: the app starts, the button appears and the network becomes idle before
      // the processor is slowed down, so this preparation isn't part of the measured press.
      await startApp(page, sandbox.getOrigin('app'), initialState);
      const button = await findButton(page);
      await button.waitFor();
      await waitForIdleNetwork(page);
      await slowDownProcessor(page);
      return measurePress(button, { text });
    });

  const measureTab = (name: string, text: string) =>
    measureOpening({ sandbox: appSandbox, savedState, findButton: (page) => page.getByRole('tab', { name }), text });

  // The click on the Account tab happens before the measured press, so opening that tab doesn't
  // count towards the profile's time.
  const findProfileButton = async (page: Page) => {
    await page.getByRole('tab', { name: 'Account' }).click();
    return page.getByRole('button', { name: 'Liza' });
  };
  const measureProfile = (text: string) =>
    measureOpening({ sandbox: appSandbox, savedState, findButton: findProfileButton, text });

  const findEmptyAppButton = (page: Page) => page.getByRole('button', { name: 'Open a screen' });

  const durations = await measureShortestDurations({
    emptyApp: () =>
      measureOpening({ sandbox: emptyAppSandbox, findButton: findEmptyAppButton, text: 'An empty screen' }),
    doctorsTab: () => measureTab('Doctors', 'My Providers'),
    messagesTab: () => measureTab('Messages', 'All Messages'),
    accountTab: () => measureTab('Account', 'My Wallet'),
    // This measure and the next one press the same button, and differ only in the text that they
    // wait for.
    profileHeader: () => measureProfile('Edit Profile'),
    profileContent: () => measureProfile('Profile Details'),
  });
  // The last row subtracts the fixed delay: a measured 210 ms becomes 210 - 133 = 77 ms, which is
  // within the budget of 100.
  return [
    { description: 'Open a screen of the empty app', value: durations.emptyApp, budget: 100, unit: 'ms' },
    {
      description: 'Open the Doctors tab',
      value: durations.doctorsTab,
      budget: 100,
      failureThreshold: 120,
      unit: 'ms',
    },
    {
      description: 'Open the Messages tab',
      value: durations.messagesTab,
      budget: 100,
      failureThreshold: 130,
      unit: 'ms',
    },
    {
      description: 'Open the Account tab',
      value: durations.accountTab,
      budget: 100,
      failureThreshold: 160,
      unit: 'ms',
    },
    { description: 'Open the account profile', value: durations.profileHeader, budget: 100, unit: 'ms' },
    {
      description: 'Show the content of the profile, without its fixed delay',
      value: durations.profileContent - contentDelay,
      budget: 100,
      unit: 'ms',
    },
  ];
}
