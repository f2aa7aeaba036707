import { useMemo } from 'react';
import type { Animated } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { BAR_HEIGHT } from '@/core/screen/TopBar';

import type { BannerID } from '../constants';

export type HeaderProps = {
  bannerID: BannerID;
  scrollY: Animated.Value;
  /** Of the open band, which the header measures. */
  height: number;
  onHeight: (height: number) => void;
};

/** How a header's parts move while the list scrolls, until only the top bar's strip of it is left. */
export function useHeaderVerticalTranspose({ scrollY, height }: HeaderProps) {
  const finalTopInset = useSafeAreaInsets().top;
  const targetOffset = Math.max(1, height - BAR_HEIGHT - finalTopInset);
  return useMemo(() => {
    const along = (from: number, to: number) =>
      scrollY.interpolate({ inputRange: [0, targetOffset], outputRange: [from, to], extrapolate: 'clamp' });
    return {
      finalTopInset,
      band: { transform: [{ translateY: along(0, -targetOffset) }] },
      title: { opacity: along(0, 1) },
      words: { opacity: along(1, 0), transform: [{ translateY: along(0, 2 * targetOffset) }] },
      flower: [{ translateX: along(0, targetOffset) }, { translateY: along(0, targetOffset) }, { scale: along(1, 0) }],
    };
  }, [scrollY, targetOffset, finalTopInset]);
}
