/*
 * Checks the carousel in two ways: the pure layout calculation with plain numbers, and the
 * rendered component through the analytics events that reach the sandbox.
 */
import { openComponent } from '@test/openRoute';
import { press } from '@test/press';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { setWindowWidth } from '@test/windowWidth';
import { waitFor } from '@testing-library/react';

import { createCarouselLayout, getVisibleIndexes } from './carouselLayout';
import { DirectoryCardsCarousel } from './DirectoryCardsCarousel';

// With a `bleedSize` of 20, a window of 390 leaves 350 for one card, which needs 245 visible.
// Scrolled by 180, the first two cards show 190 each, so neither counts. A window of 800 leaves
// 760 for three cards and two gaps of 10.
it.each([
  [390, 0, 350, [0]],
  [390, 180, 350, []],
  [390, 300, 350, [1]],
  [800, 0, 740 / 3, [0, 1, 2]],
])(
  'in a window of width %i, scrolled by %i, the cards have a width of %d, and the cards %j are visible',
  (windowWidth, scrollOffset, cardWidth, visibleIndexes) => {
    const layout = createCarouselLayout({ windowWidth, bleedSize: 20, cardCount: 3 });
    expect([layout.cardWidth, getVisibleIndexes(layout, scrollOffset)]).toEqual([cardWidth, visibleIndexes]);
  },
);

it('logs a view only for the visible card of a visible carousel, and logs each press once', async () => {
  // At this width one card fills the row, so a single view event is expected.
  setWindowWidth(360);
  await signIn();
  openComponent(() => (
    <>
      <DirectoryCardsCarousel _viewSource="hidden" hideVuvuziziz />
      <DirectoryCardsCarousel _viewSource="home" isSeen />
    </>
  ));
  // The first carousel hides its laboratory card, so this text matches one button.
  await press(/Express Lane/);
  await waitFor(async () => {
    const loggedEvents = await sandbox.get<{ name?: string; parameters?: Record<string, string> }[]>('/insight');
    const advertisementEvents = loggedEvents.filter(({ name }) => name?.startsWith('Advertisement'));
    // Sorting makes the result independent of the order in which the events arrive.
    expect(advertisementEvents.map(({ name, parameters }) => [name, parameters?.source]).sort()).toEqual([
      ['Advertisement__Opened', 'Midsection_home'],
      ['Advertisement__View', 'Midsection_home'],
    ]);
  });
});
