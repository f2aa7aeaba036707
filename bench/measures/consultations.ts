/*
 * Measures the list of consultations and the screen behind a card. One page counts the rendered
 * cards and the changes that a refresh makes to them. Further pages, one for each run, time the
 * press on a card: first until the screen opens, then until its content shows. Every page reaches
 * the list through `openList`, which returns only when no refresh is in progress.
 */
import type { Locator, Page } from 'playwright-core';

import { startApp } from '../../e2e/startApp.ts';
import {
  appWithoutSpinnerSelector,
  type MeasureContext,
  measurePress,
  measureShortestDurations,
  type Result,
  runInNewPage,
  slowDownProcessor,
  waitForIdleNetwork,
} from '../measure.ts';

/** In milliseconds. After the response, a consultation's screen still shows its spinner for this time. */
const spinnerDurationAfterResponse = 1000;

export async function measure({ browser, appSandbox, savedState }: MeasureContext): Promise<Result[]> {
  async function openList(page: Page) {
    await startApp(page, appSandbox.getOrigin('app'), savedState);
    await page.getByRole('tab', { name: 'Doctors' }).click();
    await page.getByRole('button', { name: 'Consultations', exact: true }).click();
    const cards = page.getByRole('button', { name: /Request Accepted/ });
    const refreshMessage = page.getByText('Refreshing... this might take a while');
    await cards.first().waitFor();
    await waitForIdleNetwork(page);
    // This also resolves at once if the message isn't there.
    await refreshMessage.waitFor({ state: 'detached', timeout: 60_000 });
    return { cards, refreshMessage };
  }

  const { cardCount, changeCount } = await runInNewPage(browser, async (page) => {
    const { cards, refreshMessage } = await openList(page);
    const renderedCardCount = await cards.count();
    await startCountingChanges(cards);
    // `openList` has waited for the previous refresh to end, so this message belongs to a new one.
    // The changes are complete when it disappears again.
    await refreshMessage.waitFor({ timeout: 60_000 });
    await refreshMessage.waitFor({ state: 'detached', timeout: 60_000 });
    return { cardCount: renderedCardCount, changeCount: await page.evaluate<number>('changeCount') };
  });

  const measureCard = (measureOpening: (card: Locator, page: Page) => Promise<number>) =>
    runInNewPage(browser, async (page) => {
      const { cards } = await openList(page);
      // Opening the list isn't part of the result, so it still runs at full speed.
      await slowDownProcessor(page);
      // The first card is today's appointment. It opens a different screen than the other cards.
      const secondCard = cards.nth(1);
      return measureOpening(secondCard, page);
    });
  const durations = await measureShortestDurations({
    screen: () => measureCard((card) => measurePress(card, { selector: '[aria-label="Close"]' })),
    content: () => measureCard(measureContentRendering),
  });

  return [
    { description: 'Rendered cards, of 100 appointments', value: cardCount, budget: 15 },
    { description: 'Changes to the cards by a refresh without new data', value: changeCount, budget: 0 },
    { description: 'Open the screen of a consultation', value: durations.screen, budget: 100, unit: 'ms' },
    {
      description: 'Show the content of a consultation, without spinner and request',
      value: durations.content,
      budget: 100,
      failureThreshold: 155,
      unit: 'ms',
    },
  ];
}

/** Starts to count the changes to the first three cards, in the page's global variable `changeCount`. */
const startCountingChanges = (cards: Locator) =>
  cards.evaluateAll((cardElements) => {
    // `Object.assign` returns the global object itself, so the observer's additions are visible to
    // the later `evaluate('changeCount')`.
    const globalVariables = Object.assign(globalThis, { changeCount: 0 });
    const observer = new MutationObserver((mutations) => {
      // This counts single mutations, not cards: a card that changes two attributes adds 2.
      globalVariables.changeCount += mutations.length;
    });
    const allChanges = { subtree: true, childList: true, attributes: true, characterData: true };
    for (const card of cardElements.slice(0, 3)) {
      // Observe the parent element, because a refresh could also replace the card itself.
      const observedElement = card.parentElement ?? card;
      // If the cards share a parent, observing it again replaces the earlier registration, so no
      // change counts twice.
      observer.observe(observedElement, allChanges);
    }
  });

async function measureContentRendering(card: Locator, page: Page): Promise<number> {
  // Remove the entries of earlier requests, so that the search below finds the one that this press
  // causes. It also makes room, because browsers add no entries to a full buffer.
  await page.evaluate(() => performance.clearResourceTimings());
  const totalDuration = await measurePress(card, { text: "Provider's Name", selector: appWithoutSpinnerSelector });
  // The app fetches the consultation, then shows its spinner for a fixed time, and then renders the content.
  const requestDuration = await getConsultationRequestDuration(page);
  const durationBeforeRendering = requestDuration + spinnerDurationAfterResponse;
  // For example, 1,400 ms in total with a request of 320 ms leaves 1,400 - (320 + 1,000) = 80 ms
  // for rendering.
  return totalDuration - durationBeforeRendering;
}

const getConsultationRequestDuration = (page: Page) =>
  page.evaluate(() => {
    const requests = performance.getEntriesByType('resource');
    const consultationRequest = requests.find(({ name }) => name.includes('/api/appointments/apprequest/'));
    return consultationRequest?.duration ?? 0;
  });
