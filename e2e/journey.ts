import { cpus, loadavg } from 'node:os';
import { resolve } from 'node:path';
import type { Browser, Page } from 'playwright-core';

import { type ControlClient, createControlClient } from '../sandbox/controlClient.ts';
import type { SampleAccount } from '../sandbox/controlTypes.ts';
import { containsWebBuild } from '../sandbox/features/web.ts';
import { Sandbox } from '../sandbox/sandbox.ts';
import { findAccessibilityProblems } from './accessibility.ts';
import { isBrowserVisible, phoneOptions } from './browser.ts';
import { goTo } from './goTo.ts';
import { createSignedInState, startApp } from './startApp.ts';

/** A journey is an end-to-end test with a browser page as the phone and a sandbox as the back end. */
export type JourneyContext = {
  page: Page;
  sandboxServer: Sandbox;
  /** Simulates the actions of doctors, clinics and others, and reads what the sandbox has received. */
  sandbox: ControlClient;
  /** Begins the next step of the journey. If the journey fails during this step, the error contains the title. */
  beginStep: (title: string) => void;
  /** Opens the app on a phone where nobody has signed in yet. */
  startApp: () => Promise<void>;
  /** Opens the app on a phone where the patient has already signed in to the account. */
  startSignedIn: (account: SampleAccount) => Promise<void>;
  /** Opens a screen by its route name, without pressing buttons. */
  openScreen: (routeName: string, params?: object) => Promise<void>;
  /** Saves a screenshot, and checks the accessibility of the screen. Any problem makes the test fail at its end. */
  takeScreenshot: (name: string) => Promise<void>;
};

/** The type of the function that each file in `journeys` exports. */
export type JourneySteps = (journey: JourneyContext) => Promise<void>;

/** The environment variable PICTURES changes the folder for the screenshots. */
export const screenshotFolder = `${resolve(process.env.PICTURES ?? `${import.meta.dirname}/pictures`)}/`;

/** The hosts to which the app is allowed to send the patient's credentials. */
const hostsWithCredentials: (string | undefined)[] = ['api', 'staging'];

/**
 * Runs one journey. The journey also fails if the app throws an error, sends a request that the sandbox doesn't know,
 * sends a credential to the wrong host or has accessibility problems.
 */
export async function runJourney(name: string, runSteps: JourneySteps, browser: Browser): Promise<void> {
  const sandboxServer = new Sandbox();
  if (!containsWebBuild(sandboxServer.webBuild)) throw new Error('There is no built app. Run "npm run web" first.');
  await sandboxServer.start();
  const context = await browser.newContext(phoneOptions);
  const isMachineBusy = (loadavg()[0] ?? 0) > cpus().length;
  context.setDefaultTimeout(isMachineBusy ? 90_000 : 30_000);
  const page = await context.newPage();

  const appErrors: Error[] = [];
  page.on('pageerror', (error) => appErrors.push(error));
  const accessibilityProblems: string[] = [];
  let currentStep = 'before the first step';

  const openApp = (savedState?: object) => startApp(page, sandboxServer.getOrigin('app'), { ...savedState });
  const saveScreenshot = async (screenshotName: string) => {
    const path = `${screenshotFolder}${name}-${screenshotName}.png`;
    await page.screenshot({ path });
    return path;
  };
  const journey: JourneyContext = {
    page,
    sandboxServer,
    sandbox: createControlClient((...request) => sandboxServer.sendControlRequest(...request)),
    beginStep: (title) => {
      currentStep = title;
    },
    startApp: () => openApp(),
    startSignedIn: (account) => openApp(createSignedInState(account)),
    openScreen: (routeName, params) => goTo(page, routeName, params),
    takeScreenshot: async (screenshotName) => {
      await saveScreenshot(screenshotName);
      const problems = await findAccessibilityProblems(page);
      accessibilityProblems.push(...problems.map((problem) => `${screenshotName}: ${problem}`));
    },
  };

  try {
    await runSteps(journey);
  } catch (error) {
    // If the page has crashed, print the error of `saveScreenshot` in place of the screenshot's path.
    const screenshot = await saveScreenshot('failed').catch(String);
    if (isBrowserVisible) {
      console.log(`The journey ${name} has failed. Close its window to continue.\n${error}`);
      await page.waitForEvent('close', { timeout: 0 });
    }
    const cause = appErrors[0] ? createAppError(appErrors[0]) : error;
    throw new Error(`Step: ${currentStep}\nScreenshot: ${screenshot}`, { cause });
  } finally {
    await context.close();
    await sandboxServer.stop();
  }
  if (appErrors[0]) throw createAppError(appErrors[0]);
  checkRequests(sandboxServer);
  if (accessibilityProblems.length) {
    const list = accessibilityProblems.join('\n');
    throw new Error(`Accessibility problems, each with its screenshot, the broken rule and the element:\n${list}`);
  }
}

const createAppError = (cause: Error) => new Error('The app has thrown an error:', { cause });

function checkRequests({ unhandledRequests, requestLog }: Sandbox): void {
  if (unhandledRequests.length) {
    throw new Error(`The app has sent requests that the sandbox doesn't know:\n${unhandledRequests.join('\n')}`);
  }
  const allRequests = requestLog.findByPathStart('/');
  const leakedRequest = allRequests.find(
    ({ host, authorization }) => authorization && !hostsWithCredentials.includes(host),
  );
  if (leakedRequest) {
    throw new Error(`The app has sent a credential to the wrong host: ${leakedRequest.host}${leakedRequest.path}`);
  }
}
