/*
 * Highlights badges in turn and keeps the highlighted one in view. `active` drives two effects:
 * one starts the timer for the next badge, the other scrolls if the badge is not fully visible.
 * The visible range comes from the offset and width that the scroll view reports, so `scrollProps`
 * must be passed to it.
 */
import { type ComponentRef, useEffect, useEffectEvent, useRef, useState } from 'react';
import type { ScrollView, ScrollViewProps } from 'react-native';

export const badgeWidth = 59;

/** How long each badge is highlighted. */
export const turn = 5000;

const longestJump = 5;

export function useBadgeStrip(count: number, cycles: boolean) {
  const isRunning = cycles && count > 1;
  // Each round has a timer of its own, so that a press gives its badge a whole turn.
  const [{ active, round }, setHighlight] = useState({ active: 0, round: 0 });
  if (!isRunning && active !== 0) setHighlight({ active: 0, round });

  useEffect(() => {
    if (!isRunning) return;
    // `round` changes even if the pressed badge is already active, which restarts the timer. The
    // last badge wraps around to 0.
    const timer = setTimeout(() => setHighlight({ active: (active + 1) % count, round: round + 1 }), turn);
    return () => clearTimeout(timer);
  }, [isRunning, active, round, count]);

  const ref = useRef<ComponentRef<typeof ScrollView>>(null);
  const [offset, setOffset] = useState(0);
  const [width, setWidth] = useState(Number.POSITIVE_INFINITY);
  // A point's leeway, since positions come in fractions.
  const first = Math.max(0, Math.ceil((offset - 1) / badgeWidth));
  // With offset 59 and width 200, `first` is 1 and `last` is 3. Before the first layout, the
  // infinite width makes `last` the final badge.
  const last = Math.min(count, Math.floor((offset + width + 1) / badgeWidth)) - 1;
  const scrollTo = (place: number) => ref.current?.scrollTo({ x: Math.max(0, place) * badgeWidth, animated: true });

  // As an effect event, this reads the current range without making the effect depend on it, so
  // scrolling by hand doesn't pull the strip back.
  const reveal = useEffectEvent((place: number) => {
    if (place < first || place > last) scrollTo(place);
  });
  useEffect(() => reveal(active), [active]);

  const scrollProps: ScrollViewProps = {
    scrollEventThrottle: 100,
    onScroll: ({ nativeEvent }) => setOffset(nativeEvent.contentOffset.x),
    onLayout: ({ nativeEvent }) => setWidth(nativeEvent.layout.width),
  };
  return {
    active,
    round,
    isRunning,
    highlight: (place: number) => setHighlight({ active: place, round: round + 1 }),
    scrollProps: { ...scrollProps, ref },
    back: first > 0 ? () => scrollTo(first - Math.min(longestJump, last - first + 1)) : undefined,
    forth: last < count - 1 ? () => scrollTo(last + 1) : undefined,
  };
}
