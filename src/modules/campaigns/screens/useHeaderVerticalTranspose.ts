import { useMemo } from 'react';
import type { Animated } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { BAR_HEIGHT } from '@/core/screen/TopBar';

import type { BannerID } from '../constants';

export type HeaderProps = {
  bannerID: BannerID;
  /** The scroll offset of the list below the header. */
  scrollY: Animated.Value;
  /** The height of the header before it collapses. */
  height: number;
  onHeightChange: (height: number) => void;
};

/** While the list scrolls, the header moves up until only the height of the top bar is left, and the title appears. */
export function useHeaderVerticalTranspose({ scrollY, height }: HeaderProps) {
  const finalTopInset = useSafeAreaInsets().top;
  const collapseDistance = Math.max(1, height - BAR_HEIGHT - finalTopInset);
  return useMemo(() => {
    /** Creates a value that changes from `start` to `end` while the header collapses. */
    const interpolate = (start: number, end: number) =>
      scrollY.interpolate({ inputRange: [0, collapseDistance], outputRange: [start, end], extrapolate: 'clamp' });
    const moveUp = { translateY: interpolate(0, -collapseDistance) };
    // The texts and the flowers are parts of the header, which moves up. To stay in place, they move down as far.
    const stayInPlace = { translateY: interpolate(0, collapseDistance) };
    const moveDown = { translateY: interpolate(0, collapseDistance) };
    const moveRight = { translateX: interpolate(0, collapseDistance) };
    const shrink = { scale: interpolate(1, 0) };
    return {
      finalTopInset,
      headerStyle: { transform: [moveUp] },
      titleStyle: { opacity: interpolate(0, 1) },
      textsStyle: { opacity: interpolate(1, 0), transform: [stayInPlace, moveDown] },
      flowerTransforms: [moveRight, stayInPlace, shrink],
    };
  }, [scrollY, collapseDistance, finalTopInset]);
}
