/*
 * Drives one value from 0 to 1 in an endless loop and maps it to scale and opacity through the
 * frames. The frames' offsets must ascend, as `interpolate` requires.
 */
import { useEffect, useState } from 'react';
import { Animated, Easing } from 'react-native';

import type { LoopingProps } from './Looping.types';

/** Grows and fades its children, round after round. */
export function Looping({ frames, duration, delay = 0, style, children }: LoopingProps) {
  const [progress] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const round = Animated.timing(progress, { toValue: 1, duration, easing: Easing.linear, useNativeDriver: true });
    const motion = Animated.loop(round);
    // The delay comes before the first round only, because it is outside the loop.
    const timer = setTimeout(() => motion.start(), delay);
    return () => {
      // Without this, a motion could start after unmounting.
      clearTimeout(timer);
      motion.reset();
    };
  }, [progress, duration, delay]);

  const along = (what: 'scale' | 'opacity') =>
    progress.interpolate({
      inputRange: frames.map(({ offset }) => offset),
      outputRange: frames.map((frame) => frame[what]),
    });
  return (
    <Animated.View style={[style, { opacity: along('opacity'), transform: [{ scale: along('scale') }] }]}>
      {children}
    </Animated.View>
  );
}
