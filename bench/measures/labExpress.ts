/*
 * Walks through the express booking and times two presses on "Continue", one to the second step
 * and one to the summary. Both runs begin with `fillFirstStep` and end in `measureNextStep`. The
 * summary's run also ticks the checkbox and counts the price requests that follow in the sandbox's
 * log.
 */
import type { Page } from 'playwright-core';

import { goTo } from '../../e2e/goTo.ts';
import { startApp } from '../../e2e/startApp.ts';
import { createLabSteps } from '../../e2e/steps/labs.ts';
import {
  type MeasureContext,
  measurePress,
  measureShortestDurations,
  type Result,
  runInNewPage,
  slowDownProcessor,
  waitForIdleNetwork,
} from '../measure.ts';

/**
 * Measures how long the second and the third step of the laboratory's express booking take to open. The third step is a
 * summary with the prices.
 */
export async function measure({ browser, appSandbox, savedState }: MeasureContext): Promise<Result[]> {
  // The log keeps growing over all runs, so only the difference between two counts is meaningful.
  const countPriceRequests = () =>
    appSandbox.requestLog.findByPathStart('/api/diagnostics/account/calculateprice').length;
  let maxPriceRequests = 0;

  async function fillFirstStep(page: Page) {
    const { choose, fill, pickTests, pickBirthday, waitUntilEnabled } = createLabSteps(page);
    await startApp(page, appSandbox.getOrigin('app'), savedState);
    await goTo(page, 'services/hpexpress/index');
    await fill('First Name', 'Mia');
    await fill('Last Name', 'Santos');
    await pickBirthday(/Date of Birth/, { yearsAgo: 5 });
    await choose('Female');
    await pickTests(/Uric Acid/);
    await waitUntilEnabled('Continue');
  }

  async function measureNextStep(page: Page, text: string) {
    // Wait before slowing down, so that requests caused by filling in the form don't overlap with
    // the measured press.
    await waitForIdleNetwork(page);
    await slowDownProcessor(page);
    return measurePress(page.getByRole('button', { name: 'Continue' }), { text });
  }

  const measureSecondStep = () =>
    runInNewPage(browser, async (page) => {
      await fillFirstStep(page);
      return measureNextStep(page, 'Booking Details');
    });

  const measureSummary = () =>
    runInNewPage(browser, async (page) => {
      const { press, waitForText, waitUntilEnabled, fillExpressBooking } = createLabSteps(page);
      await fillFirstStep(page);
      await press('Continue');
      await fillExpressBooking();
      await waitUntilEnabled('Continue');
      const openingDuration = await measureNextStep(page, 'Branch Details');

      await waitForText('SC/PWD Discount');
      // Count only after the discount is visible, so that requests made until then are left out.
      // With 3 requests before the click and 4 after it, the difference is 1.
      const previousRequests = countPriceRequests();
      await page.getByRole('checkbox').click();
      await waitForIdleNetwork(page);
      // Durations keep their shortest run, but this keeps the highest: runs with 0, 1 and 0
      // requests report 1, so a single extra request exceeds the budget.
      maxPriceRequests = Math.max(maxPriceRequests, countPriceRequests() - previousRequests);
      return openingDuration;
    });

  const durations = await measureShortestDurations({ secondStep: measureSecondStep, summary: measureSummary });
  return [
    {
      description: 'Open the second step of the express booking',
      value: durations.secondStep,
      budget: 100,
      failureThreshold: 120,
      unit: 'ms',
    },
    {
      description: 'Open the summary of the express booking',
      value: durations.summary,
      budget: 100,
      failureThreshold: 120,
      unit: 'ms',
    },
    {
      description: 'Requests for the prices when the patient accepts the terms',
      value: maxPriceRequests,
      budget: 0,
    },
  ];
}
