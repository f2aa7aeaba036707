import { type ComponentRef, useEffect, useEffectEvent, useRef, useState } from 'react';
import type { ScrollView, ScrollViewProps } from 'react-native';

export const badgeWidth = 59;

/** In milliseconds. */
export const highlightDuration = 5000;

/** The left arrow scrolls by at most this number of badges. */
const maxBadgesBack = 5;

/** Highlights one badge after another while `shouldCycle` is true, and scrolls the highlighted badge into view. */
export function useBadgeRow(badgeCount: number, shouldCycle: boolean) {
  const isCycling = shouldCycle && badgeCount > 1;
  const [{ activeIndex, highlightCount }, setHighlight] = useState({ activeIndex: 0, highlightCount: 0 });
  const highlightBadge = (index: number) => setHighlight({ activeIndex: index, highlightCount: highlightCount + 1 });
  const shouldReset = !isCycling && activeIndex !== 0;
  if (shouldReset) setHighlight({ activeIndex: 0, highlightCount });

  // Restart the timer when the patient presses a badge, so that this badge stays highlighted for the whole duration.
  useEffect(() => {
    if (!isCycling) return;
    const highlightNextBadge = () =>
      setHighlight({ activeIndex: (activeIndex + 1) % badgeCount, highlightCount: highlightCount + 1 });
    const timer = setTimeout(highlightNextBadge, highlightDuration);
    return () => clearTimeout(timer);
  }, [isCycling, activeIndex, highlightCount, badgeCount]);

  const scrollViewRef = useRef<ComponentRef<typeof ScrollView>>(null);
  const [scrollOffset, setScrollOffset] = useState(0);
  const [viewportWidth, setViewportWidth] = useState(Number.POSITIVE_INFINITY);
  // Scroll offsets can be fractions, so a badge also counts as visible if up to one pixel of it is hidden.
  const firstVisibleIndex = Math.max(0, Math.ceil((scrollOffset - 1) / badgeWidth));
  const visibleEndIndex = Math.min(badgeCount, Math.floor((scrollOffset + viewportWidth + 1) / badgeWidth));
  const lastVisibleIndex = visibleEndIndex - 1;
  const scrollToBadge = (index: number) =>
    scrollViewRef.current?.scrollTo({ x: Math.max(0, index) * badgeWidth, animated: true });

  const scrollIntoView = useEffectEvent((index: number) => {
    const isVisible = index >= firstVisibleIndex && index <= lastVisibleIndex;
    if (!isVisible) scrollToBadge(index);
  });
  useEffect(() => scrollIntoView(activeIndex), [activeIndex]);

  const scrollBack = () => {
    const visibleCount = lastVisibleIndex - firstVisibleIndex + 1;
    scrollToBadge(firstVisibleIndex - Math.min(maxBadgesBack, visibleCount));
  };
  const scrollForward = () => scrollToBadge(lastVisibleIndex + 1);
  const handleScroll: ScrollViewProps['onScroll'] = ({ nativeEvent }) => setScrollOffset(nativeEvent.contentOffset.x);
  const handleLayout: ScrollViewProps['onLayout'] = ({ nativeEvent }) => setViewportWidth(nativeEvent.layout.width);

  return {
    activeIndex,
    highlightCount,
    isCycling,
    highlightBadge,
    scrollProps: { ref: scrollViewRef, scrollEventThrottle: 100, onScroll: handleScroll, onLayout: handleLayout },
    scrollBack: firstVisibleIndex > 0 ? scrollBack : undefined,
    scrollForward: lastVisibleIndex < badgeCount - 1 ? scrollForward : undefined,
  };
}
