import { useEffect, useState } from 'react';
import { Animated, type NativeScrollEvent, type NativeSyntheticEvent } from 'react-native';

import { useNativeDriver } from '@/platform/motion';

/** The scroll offset of the page, in two animated values. */
export type ScrollValues = {
  /** For transforms and opacity. */
  nativeScrollY: Animated.Value;
  /** For sizes and listeners. */
  jsScrollY: Animated.Value;
};

export function useScrollValues() {
  const [scrollValues] = useState(() => {
    // The native driver can't animate sizes, so sizes need a second value, which JavaScript updates.
    const nativeScrollY = new Animated.Value(0);
    const jsScrollY = new Animated.Value(0);
    const onScroll = Animated.event([{ nativeEvent: { contentOffset: { y: nativeScrollY } } }], {
      useNativeDriver,
      listener: ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) =>
        jsScrollY.setValue(nativeEvent.contentOffset.y),
    });
    return { nativeScrollY, jsScrollY, onScroll };
  });
  return scrollValues;
}

export const interpolateClamped = (animatedValue: Animated.Value, inputRange: number[], outputRange: number[]) =>
  animatedValue.interpolate({ inputRange, outputRange, extrapolate: 'clamp' });

export function useIsScrolledPast({ jsScrollY }: ScrollValues, limit: number): boolean {
  const [isScrolledPast, setIsScrolledPast] = useState(false);
  useEffect(() => {
    const listener = jsScrollY.addListener(({ value }) => setIsScrolledPast(value > limit));
    return () => jsScrollY.removeListener(listener);
  }, [jsScrollY, limit]);
  return isScrolledPast;
}
