/*
 * Shakes its children in an endless loop, like a ringing phone, from mounting to unmounting.
 */
import { type ReactNode, useEffect, useState } from 'react';
import { Animated, Easing } from 'react-native';

import { useNativeDriver } from '@/platform/motion';

/** The rotation during one cycle of the animation: the first third shakes, and the rest is a pause. */
const shakeRotation = {
  inputRange: [0, 0.06, 0.12, 0.18, 0.24, 0.3, 0.36, 1],
  outputRange: [0, -14, 14, -14, 14, -8, 0, 0].map((degrees) => `${degrees}deg`),
};
/**
 * Each of the first swings takes 0.06 × 1500 = 90 ms. The shaking ends after 540 ms, and 960 ms of
 * rest follow.
 */
const cycleDurationMs = 1500;

export function Vibrating({ children }: { children: ReactNode }) {
  const [progress] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const cycle = Animated.timing(progress, {
      toValue: 1,
      duration: cycleDurationMs,
      easing: Easing.linear,
      useNativeDriver,
    });
    // Each cycle starts again from 0. Both ends of `shakeRotation` are 0 degrees, so the jump back
    // is invisible.
    const animation = Animated.loop(cycle);
    animation.start();
    return () => animation.stop();
  }, [progress]);
  const rotate = progress.interpolate(shakeRotation);
  return <Animated.View style={{ transform: [{ rotate }] }}>{children}</Animated.View>;
}
