import { useLayoutEffect, useRef } from 'react';
import { Easing, View } from 'react-native';

import { useIsFocused } from '@/core/hooks/useIsFocused';

import { CYCLE_DURATION, getHalfRingAngle, getIndicatorAngle, progressSteps } from './arcMotion';
import type { SpinningProps } from './Spinning.types';

const easeInOut = Easing.inOut(Easing.ease);

const createKeyframes = (getAngle: (progress: number) => number) =>
  progressSteps.map((step) => {
    const angle = getAngle(easeInOut(step));
    return { transform: `rotate(${angle.toFixed(2)}deg)` };
  });

const keyframesByPart = {
  wholeIndicator: createKeyframes(getIndicatorAngle),
  halfRing: createKeyframes(getHalfRingAngle),
};

/**
 * Rotates its children: the whole `MaterialIndicator`, or only the half ring inside it. The browser runs the animation
 * itself, so that it continues while JavaScript is busy.
 */
export function Spinning({ indicatorPart, size, marginTop, children }: SpinningProps) {
  const viewRef = useRef<HTMLElement>(null);
  const isFocused = useIsFocused();
  useLayoutEffect(() => {
    if (!isFocused) return;
    const animation = viewRef.current?.animate?.(keyframesByPart[indicatorPart], {
      duration: CYCLE_DURATION,
      iterations: Number.POSITIVE_INFINITY,
    });
    return () => animation?.cancel();
  }, [indicatorPart, isFocused]);
  return (
    <View ref={viewRef as never} style={{ width: size, height: size, marginTop }}>
      {children}
    </View>
  );
}
