// Reads what the patient sees on the screen, and does what the patient can do there.
import { act, fireEvent } from '@testing-library/react';

import { fakeNetwork } from './fakeNetwork';

const hiddenElementSelector = '[aria-hidden="true"], [style*="display: none"]';

const findVisible = (selector: string) =>
  [...document.querySelectorAll(selector)].filter((element) => !element.closest(hiddenElementSelector));

/** Returns all texts on the screen. Replaces times and countdowns, because they always change. */
export const getVisibleTexts = () =>
  findVisible('[class*="css-text-"]')
    .map(({ textContent }) => (textContent ?? '').replace(/\d+:\d\d(:\d\d)?/g, 'h:mm').trim())
    .filter(Boolean);

export const isSpinnerVisible = () =>
  findVisible('[role="progressbar"]:not([aria-valuenow]), [aria-busy="true"]').length > 0;

/** Browsers fire `load` for each iframe, even after a failure. jsdom doesn't load iframes. */
function fireLoadOfNewIframes() {
  for (const frame of document.querySelectorAll('iframe:not([data-loaded])')) {
    frame.setAttribute('data-loaded', '');
    fireEvent.load(frame);
  }
}

/** Advances the time of both the app and the sandbox. */
export async function advanceTime(milliseconds: number) {
  fireLoadOfNewIframes();
  await act(async () => {
    await fakeNetwork.waitForResponses();
    await jest.advanceTimersByTimeAsync(milliseconds);
    localSandbox.setClock(Date.now());
    // Timers can send requests, so wait for their responses too.
    await fakeNetwork.waitForResponses();
  });
}

function setPageVisibility(visibility: DocumentVisibilityState) {
  jest.spyOn(document, 'visibilityState', 'get').mockReturnValue(visibility);
  fireEvent(document, new Event('visibilitychange'));
}

export async function leaveAppFor(milliseconds: number) {
  setPageVisibility('hidden');
  await advanceTime(milliseconds);
  setPageVisibility('visible');
}

/** Presses the first retry button on the screen. Returns false if there is none. */
export function pressRetry(): boolean {
  const buttons = findVisible('[role="button"], [role="link"], button');
  const retryButton = buttons.find((button) =>
    /retry|try again|reload|refresh/i.test(`${button.textContent} ${button.ariaLabel}`),
  );
  if (!retryButton) return false;
  fireEvent.click(retryButton);
  return true;
}

/** Pulls down every list on the screen, to refresh the lists. */
export function pullToRefresh() {
  // jsdom has no `PointerEvent`.
  const createPointerEvent = (type: string, clientY: number) =>
    Object.assign(new MouseEvent(type, { bubbles: true, clientY }), { pointerType: 'mouse' });
  // In a browser, React Native turns the style `overflowY`, which all lists have, into a class "r-overflowY-…".
  const lists = findVisible('[class*="r-overflowY-"]');
  for (const list of lists) {
    fireEvent(list, createPointerEvent('pointerdown', 0));
    fireEvent(list, createPointerEvent('pointerup', 200));
  }
}
