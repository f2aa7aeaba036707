import { useEffect, useState } from 'react';
import { Animated, Easing } from 'react-native';

import { useIsFocused } from '@/core/hooks/useIsFocused';

import type { LoopingProps } from './Looping.types';

/** Grows, fades and moves its children, round after round. */
export function Looping({ frames, duration, delay = 0, style, children }: LoopingProps) {
  const [progress] = useState(() => new Animated.Value(0));
  const isFocused = useIsFocused();
  useEffect(() => {
    if (!isFocused) return;
    const round = Animated.timing(progress, { toValue: 1, duration, easing: Easing.linear, useNativeDriver: true });
    const motion = Animated.loop(round);
    const timer = setTimeout(() => motion.start(), delay);
    return () => {
      clearTimeout(timer);
      motion.reset();
    };
  }, [progress, duration, delay, isFocused]);

  const along = (what: 'scale' | 'opacity' | 'x' | 'zIndex') =>
    progress.interpolate({
      inputRange: frames.map(({ offset }) => offset),
      outputRange: frames.map((frame) => frame[what] ?? 0),
    });
  return (
    <Animated.View
      style={[
        style,
        { opacity: along('opacity'), transform: [{ translateX: along('x') }, { scale: along('scale') }] },
        frames[0]?.zIndex !== undefined && { zIndex: along('zIndex') },
      ]}
    >
      {children}
    </Animated.View>
  );
}
