import { useEffect, useState } from 'react';
import { Animated, type NativeScrollEvent, type NativeSyntheticEvent } from 'react-native';

import { useNativeDriver } from '@/platform/motion';

export type ScrollOffset = {
  /** For what is moved or faded: a phone follows it off the script thread. */
  y: Animated.Value;
  /** For sizes, which only the script can set. */
  scripted: Animated.Value;
};

export function useScrollOffset() {
  const [offset] = useState(() => {
    const [y, scripted] = [new Animated.Value(0), new Animated.Value(0)];
    const onScroll = Animated.event([{ nativeEvent: { contentOffset: { y } } }], {
      useNativeDriver,
      listener: ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) =>
        scripted.setValue(nativeEvent.contentOffset.y),
    });
    return { y, scripted, onScroll };
  });
  return offset;
}

/** Straight between the points, and level outside of them. */
export const along = (value: Animated.Value, inputRange: number[], outputRange: number[]) =>
  value.interpolate({ inputRange, outputRange, extrapolate: 'clamp' });

export function useIsBeyond({ scripted }: ScrollOffset, mark: number): boolean {
  const [isBeyond, setIsBeyond] = useState(false);
  useEffect(() => {
    const listener = scripted.addListener(({ value }) => setIsBeyond(value > mark));
    return () => scripted.removeListener(listener);
  }, [scripted, mark]);
  return isBeyond;
}
