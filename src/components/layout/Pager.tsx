import { Children, type ComponentRef, type ReactNode, useEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { useTimer } from '@/core/hooks/useTimer';

import { Theme } from '../theme/Theme';

/** A browser doesn't tell when scrolling has ended; so long a pause counts as that. */
const rest = 120;

type Props = { index: number; onSettle: (index: number) => void; children: ReactNode };

/** Shows one child at a time, as wide as itself. A swipe or a new `index` moves to another. */
export function Pager({ index, onSettle, children }: Props) {
  const scroller = useRef<ComponentRef<typeof ScrollView>>(null);
  const [width, setWidth] = useState(0);
  const timer = useTimer();
  const pages = Children.toArray(children);

  useEffect(() => {
    timer.stop();
    if (width) scroller.current?.scrollTo({ x: index * width });
  }, [index, width, timer]);

  return (
    <ScrollView
      ref={scroller}
      horizontal
      pagingEnabled
      tabIndex={0}
      bounces={false}
      showsHorizontalScrollIndicator={false}
      scrollEventThrottle={16}
      style={[styles.pager, !width && styles.unmeasured]}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      onScroll={({ nativeEvent }) => {
        const nearest = Math.round(nativeEvent.contentOffset.x / (width || 1));
        timer.start(rest, () => onSettle(Math.max(0, Math.min(nearest, pages.length - 1))));
      }}
    >
      {pages.map((page, place) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a page is known by its place
        <View key={place} aria-hidden={place !== index} style={{ width: width || undefined }}>
          {page}
        </View>
      ))}
    </ScrollView>
  );
}

export const PageDots = ({ count, index }: { count: number; index: number }) => (
  <View role="img" aria-label={`Page ${index + 1} of ${count}`} style={styles.dots}>
    {[...Array(count).keys()].map((place) => (
      <View key={place} style={[styles.dot, place === index && styles.present]} />
    ))}
  </View>
);

const { gray200, primary } = Theme.Colors.brand;

const styles = StyleSheet.create({
  pager: { flexGrow: 0, flexShrink: 0 },
  unmeasured: { opacity: 0 },
  dots: { flexDirection: 'row', justifyContent: 'center', gap: 10 },
  dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: gray200, opacity: 0.4 },
  present: { backgroundColor: primary, opacity: 1 },
});
