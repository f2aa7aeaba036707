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

/**
 * Animates the header while the list scrolls, until only the height of the top bar is left:
 *
 * - The header moves up by `collapseDistance`, together with everything in it. The title appears.
 * - The flowers move down as far, so they stay at their height on the screen. They also move right and shrink.
 * - The texts move down twice as far, so they also move down on the screen. They disappear.
 */
export function useHeaderVerticalTranspose({ scrollY, height }: HeaderProps) {
  const finalTopInset = useSafeAreaInsets().top;
  const collapseDistance = Math.max(1, height - BAR_HEIGHT - finalTopInset);
  return useMemo(() => {
    /** Creates a value that changes from `start` to `end` while the header collapses. */
    const interpolate = (start: number, end: number) =>
      scrollY.interpolate({ inputRange: [0, collapseDistance], outputRange: [start, end], extrapolate: 'clamp' });
    return {
      finalTopInset,
      headerStyle: { transform: [{ translateY: interpolate(0, -collapseDistance) }] },
      titleStyle: { opacity: interpolate(0, 1) },
      textsStyle: { opacity: interpolate(1, 0), transform: [{ translateY: interpolate(0, 2 * collapseDistance) }] },
      flowerTransforms: [
        { translateX: interpolate(0, collapseDistance) },
        { translateY: interpolate(0, collapseDistance) },
        { scale: interpolate(1, 0) },
      ],
    };
  }, [scrollY, collapseDistance, finalTopInset]);
}
