import { Children, type ComponentRef, type ReactNode, useEffect, useRef, useState } from 'react';
import { type NativeScrollEvent, type NativeSyntheticEvent, ScrollView, StyleSheet, View } from 'react-native';

import { useTimer } from '@/core/hooks/useTimer';

import { Theme } from '../theme/Theme';

/**
 * In milliseconds. Browsers don't report the end of a swipe, so the pager waits until there has been no scroll event
 * for this time.
 */
const SCROLL_END_DELAY = 120;

type Props = {
  index: number;
  /** Called with the index of the visible page when a swipe has ended. */
  onIndexChange: (index: number) => void;
  children: ReactNode;
};

/** Shows one child at a time, in the full width of the pager. */
export function Pager({ index: currentIndex, onIndexChange, children }: Props) {
  const scrollViewRef = useRef<ComponentRef<typeof ScrollView>>(null);
  const [width, setWidth] = useState(0);
  const scrollEndTimer = useTimer();
  const pages = Children.toArray(children);

  useEffect(() => {
    // The end of the previous swipe must not override the new `index`.
    scrollEndTimer.stop();
    if (width) scrollViewRef.current?.scrollTo({ x: currentIndex * width });
  }, [currentIndex, width, scrollEndTimer]);

  const handleScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const nearestIndex = Math.round(nativeEvent.contentOffset.x / (width || 1));
    const visibleIndex = Math.max(0, Math.min(nearestIndex, pages.length - 1));
    scrollEndTimer.start(SCROLL_END_DELAY, () => onIndexChange(visibleIndex));
  };

  return (
    <ScrollView
      ref={scrollViewRef}
      horizontal
      pagingEnabled
      tabIndex={0}
      bounces={false}
      showsHorizontalScrollIndicator={false}
      scrollEventThrottle={16}
      style={[styles.pager, !width && styles.unmeasured]}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      onScroll={handleScroll}
    >
      {pages.map((page, pageIndex) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: pages don't change their position
        <View key={pageIndex} aria-hidden={pageIndex !== currentIndex} style={{ width: width || undefined }}>
          {page}
        </View>
      ))}
    </ScrollView>
  );
}

export const PageDots = ({ count, index }: { count: number; index: number }) => (
  <View role="img" aria-label={`Page ${index + 1} of ${count}`} style={styles.dots}>
    {[...Array(count).keys()].map((dotIndex) => (
      <View key={dotIndex} style={[styles.dot, dotIndex === index && styles.currentDot]} />
    ))}
  </View>
);

const { gray200, primary } = Theme.Colors.brand;

const styles = StyleSheet.create({
  pager: { flexGrow: 0, flexShrink: 0 },
  unmeasured: { opacity: 0 },
  dots: { flexDirection: 'row', justifyContent: 'center', gap: 10 },
  dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: gray200, opacity: 0.4 },
  currentDot: { backgroundColor: primary, opacity: 1 },
});
