const narrowest = 216;
export const gap = 10;

/** As many whole cards side by side as fit between the margins. */
export function carouselLayout(width: number, bleedSize: number, count: number) {
  const room = width - 2 * bleedSize;
  const abreast = Math.max(1, Math.min(count, Math.floor(room / narrowest)));
  const cardWidth = Math.max(narrowest, (room - (abreast - 1) * gap) / abreast);
  const offsets = Array.from({ length: count }, (_, index) => index * (cardWidth + gap));
  return { width, bleedSize, cardWidth, offsets };
}

/** The places of the cards of which at least 70 % show. */
export const cardsInView = (
  { width, bleedSize, cardWidth, offsets }: ReturnType<typeof carouselLayout>,
  scrolled: number,
) =>
  offsets.flatMap((offset, index) => {
    const left = bleedSize + offset - scrolled;
    return Math.min(left + cardWidth, width) - Math.max(left, 0) >= 0.7 * cardWidth ? [index] : [];
  });
