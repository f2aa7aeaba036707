import { useEffect, useState } from 'react';
import { Animated } from 'react-native';

import { useIsFocused } from '@/core/hooks/useIsFocused';

import { CYCLE_DURATION, getHalfRingAngle, getIndicatorAngle, progressSteps } from './arcMotion';
import type { SpinningProps } from './Spinning.types';

/** Rotates its children: the whole `MaterialIndicator`, or only the half ring inside it. */
export function Spinning({ indicatorPart, size, marginTop, children }: SpinningProps) {
  const [progress] = useState(() => new Animated.Value(0));
  const isFocused = useIsFocused();

  useEffect(() => {
    if (!isFocused) return;
    const cycle = Animated.timing(progress, { toValue: 1, duration: CYCLE_DURATION, useNativeDriver: true });
    const animation = Animated.loop(cycle);
    // Don't reset the value in the cleanup function. For an unmounted view, that would create a native node that is
    // never released.
    progress.setValue(0);
    animation.start();
    return () => animation.stop();
  }, [progress, isFocused]);

  const getAngle = indicatorPart === 'wholeIndicator' ? getIndicatorAngle : getHalfRingAngle;
  const rotate = progress.interpolate({
    inputRange: progressSteps,
    outputRange: progressSteps.map((step) => `${getAngle(step)}deg`),
  });
  return (
    <Animated.View style={{ width: size, height: size, marginTop, transform: [{ rotate }] }}>{children}</Animated.View>
  );
}
