// What a patient sees of the screen in front, and what they can do about a failure.
import { act, fireEvent } from '@testing-library/react';

import { wire } from './wire';

const hidden = '[aria-hidden="true"], [style*="display: none"]';

const shown = (selector: string) => [...document.querySelectorAll(selector)].filter((one) => !one.closest(hidden));

/** Every text, without what only the passing of time changes. */
export const texts = () =>
  shown('[class*="css-text-"]')
    .map(({ textContent }) => (textContent ?? '').replace(/\d+:\d\d(:\d\d)?/g, 'h:mm').trim())
    .filter(Boolean);

export const isBusy = () => shown('[role="progressbar"]:not([aria-valuenow]), [aria-busy="true"]').length > 0;

/** Lets time pass, for the app and the sandbox alike. */
export async function pass(milliseconds: number) {
  // A browser tells of a frame's end even where its page didn't come.
  for (const frame of document.querySelectorAll('iframe:not([data-loaded])')) {
    frame.setAttribute('data-loaded', '');
    fireEvent.load(frame);
  }
  await act(async () => {
    await wire.drain();
    await jest.advanceTimersByTimeAsync(milliseconds);
    nearSandbox.setClock(Date.now());
    await wire.drain();
  });
}

/** Is in another app for so long. */
export async function goAway(milliseconds: number) {
  for (const state of ['hidden', 'visible'] as const) {
    jest.spyOn(document, 'visibilityState', 'get').mockReturnValue(state);
    fireEvent(document, new Event('visibilitychange'));
    if (state === 'hidden') await pass(milliseconds);
  }
}

/** Presses the first thing that offers another try, and tells whether there was one. */
export function pressRetry(): boolean {
  const offers = shown('[role="button"], [role="link"], button');
  const retry = offers.find((one) => /retry|try again|reload|refresh/i.test(`${one.textContent} ${one.ariaLabel}`));
  if (retry) fireEvent.click(retry);
  return Boolean(retry);
}

export function pullEveryList() {
  const mouse = (type: string, clientY: number) =>
    Object.assign(new MouseEvent(type, { bubbles: true, clientY }), { pointerType: 'mouse' });
  for (const list of shown('[class*="r-overflowY-"]')) {
    fireEvent(list, mouse('pointerdown', 0));
    fireEvent(list, mouse('pointerup', 200));
  }
}
