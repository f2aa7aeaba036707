/**
 * Calculates card widths and scroll positions for the carousel, and which cards are visible at a
 * given scroll offset. Both functions are pure, and the layout from the first is the input of the
 * second.
 */
const minCardWidth = 216;
export const cardGap = 10;

/** A card counts as visible if at least this part of its width is in the window. */
const minVisibleFraction = 0.7;

type LayoutOptions = { windowWidth: number; bleedSize: number; cardCount: number };

export function createCarouselLayout({ windowWidth, bleedSize, cardCount }: LayoutOptions) {
  const contentWidth = windowWidth - 2 * bleedSize;
  const columnsThatFitIgnoringGaps = Math.floor(contentWidth / minCardWidth);
  // A window too narrow for one card still gets one column, and a few cards share the whole row.
  const columnCount = Math.max(1, Math.min(cardCount, columnsThatFitIgnoringGaps));
  const totalGapWidth = (columnCount - 1) * cardGap;
  // For example, a `contentWidth` of 440 fits two columns, but (440 - 10) / 2 = 215, so the cards
  // get 216.
  const widthToFillRow = (contentWidth - totalGapWidth) / columnCount;
  // The gaps can make `widthToFillRow` smaller than the minimum width.
  const cardWidth = Math.max(minCardWidth, widthToFillRow);
  const cardOffsets = Array.from({ length: cardCount }, (_, index) => index * (cardWidth + cardGap));
  return { windowWidth, bleedSize, cardWidth, cardOffsets };
}

type CarouselLayout = ReturnType<typeof createCarouselLayout>;

export function getVisibleIndexes(layout: CarouselLayout, scrollOffset: number): number[] {
  const { windowWidth, bleedSize, cardWidth, cardOffsets } = layout;
  const isVisible = (cardOffset: number) => {
    const left = bleedSize + cardOffset - scrollOffset;
    const right = left + cardWidth;
    // This is negative for a card entirely outside the window, so such a card never reaches the
    // threshold.
    const visibleWidth = Math.min(right, windowWidth) - Math.max(left, 0);
    return visibleWidth >= minVisibleFraction * cardWidth;
  };
  return cardOffsets.flatMap((cardOffset, index) => (isVisible(cardOffset) ? [index] : []));
}
