import type { Journey } from '../journey.ts';

/** A message on its way is dimmed, which a picture's check would take for poor contrast. */
export const allSent = (page: Journey['page']) =>
  page.waitForFunction(
    `[...document.querySelectorAll('[data-testid=bubble]')].every((one) => getComputedStyle(one).opacity !== '0.5')`,
  );
