import { control } from '@test/control';
import { openComponent } from '@test/openRoute';
import { press } from '@test/press';
import { signIn } from '@test/signIn';
import { setWindowWidth } from '@test/windowWidth';
import { waitFor } from '@testing-library/react';

import { cardsInView, carouselLayout } from './carouselLayout';
import { DirectoryCardsCarousel } from './DirectoryCardsCarousel';

it.each([
  [390, 0, 350, [0]],
  [390, 180, 350, []],
  [390, 300, 350, [1]],
  [800, 0, 740 / 3, [0, 1, 2]],
])('%i wide and scrolled by %i, three cards are %d wide and %j are in view', (width, scrolled, cardWidth, inView) => {
  const layout = carouselLayout(width, 20, 3);
  expect([layout.cardWidth, cardsInView(layout, scrolled)]).toEqual([cardWidth, inView]);
});

it('counts a view only for the card in sight of a carousel that is seen, and each press once', async () => {
  setWindowWidth(360);
  await signIn();
  openComponent(() => (
    <>
      <DirectoryCardsCarousel _viewSource="hidden" hideVuvuziziz />
      <DirectoryCardsCarousel _viewSource="home" isSeen />
    </>
  ));
  await press(/Express Lane/);
  await waitFor(async () => {
    const reports = await control.get<{ name?: string; parameters?: Record<string, string> }[]>('/insight');
    const counted = reports.filter(({ name }) => name?.startsWith('Advertisement'));
    expect(counted.map(({ name, parameters }) => [name, parameters?.source]).sort()).toEqual([
      ['Advertisement__Opened', 'Midsection_home'],
      ['Advertisement__View', 'Midsection_home'],
    ]);
  });
});
