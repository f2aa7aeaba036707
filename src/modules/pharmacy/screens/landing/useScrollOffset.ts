import { useEffect, useState } from 'react';
import { Animated, type NativeScrollEvent, type NativeSyntheticEvent } from 'react-native';

import { useNativeDriver } from '@/platform/motion';

/** How far the page is scrolled, as two animated values, because the native driver can't animate sizes. */
export type ScrollOffset = {
  /** For transforms and opacity. On phones, the native driver updates this value without JavaScript. */
  nativeY: Animated.Value;
  /** For sizes and listeners. JavaScript updates this value. */
  jsY: Animated.Value;
};

export function useScrollOffset() {
  const [offset] = useState(() => {
    const nativeY = new Animated.Value(0);
    const jsY = new Animated.Value(0);
    const onScroll = Animated.event([{ nativeEvent: { contentOffset: { y: nativeY } } }], {
      useNativeDriver,
      listener: ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => jsY.setValue(nativeEvent.contentOffset.y),
    });
    return { nativeY, jsY, onScroll };
  });
  return offset;
}

/** Interpolates within the input range. Outside of it, the output stays at the first or last value. */
export const interpolateClamped = (value: Animated.Value, inputRange: number[], outputRange: number[]) =>
  value.interpolate({ inputRange, outputRange, extrapolate: 'clamp' });

/** Whether the page is scrolled further than `limit`. */
export function useIsScrolledPast({ jsY }: ScrollOffset, limit: number): boolean {
  const [isPast, setIsPast] = useState(false);
  useEffect(() => {
    const listener = jsY.addListener(({ value }) => setIsPast(value > limit));
    return () => jsY.removeListener(listener);
  }, [jsY, limit]);
  return isPast;
}
