import { useEffect, useState } from 'react';
import { Animated, type NativeScrollEvent, type NativeSyntheticEvent } from 'react-native';

import { useNativeDriver } from '@/platform/motion';

/** The scroll offset of the page, in two animated values. */
export type ScrollValues = {
  /** For transforms and opacity. */
  nativeScrollY: Animated.Value;
  /** For sizes and listeners. */
  scrollY: Animated.Value;
};

export function useScrollValues() {
  const [scrollValues] = useState(() => {
    // The native driver can't animate sizes, so sizes need a second value, which JavaScript updates.
    const nativeScrollY = new Animated.Value(0);
    const scrollY = new Animated.Value(0);
    const onScroll = Animated.event([{ nativeEvent: { contentOffset: { y: nativeScrollY } } }], {
      useNativeDriver,
      listener: ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) =>
        scrollY.setValue(nativeEvent.contentOffset.y),
    });
    return { nativeScrollY, scrollY, onScroll };
  });
  return scrollValues;
}

export const interpolateClamped = (animatedValue: Animated.Value, inputRange: number[], outputRange: number[]) =>
  animatedValue.interpolate({ inputRange, outputRange, extrapolate: 'clamp' });

/** Returns an animated value: how far the page is scrolled past `limit`, or 0 before that. */
export const getDistanceScrolledPast = ({ nativeScrollY }: ScrollValues, limit: number) =>
  nativeScrollY.interpolate({
    // After `limit`, each scrolled pixel adds 1.
    inputRange: [limit, limit + 1],
    outputRange: [0, 1],
    extrapolateLeft: 'clamp',
    extrapolateRight: 'extend',
  });

export function useIsScrolledPast({ scrollY }: ScrollValues, limit: number): boolean {
  const [isScrolledPast, setIsScrolledPast] = useState(false);
  useEffect(() => {
    const listener = scrollY.addListener(({ value }) => setIsScrolledPast(value > limit));
    return () => scrollY.removeListener(listener);
  }, [scrollY, limit]);
  return isScrolledPast;
}
