import { useEffect, useState } from 'react';
import { Animated, Easing } from 'react-native';

import { useIsFocused } from '@/core/hooks/useIsFocused';

import type { LoopingProps } from './Looping.types';

export function Looping({ frames, duration, delay = 0, style, children }: LoopingProps) {
  const [progress] = useState(() => new Animated.Value(0));
  const isFocused = useIsFocused();
  useEffect(() => {
    if (!isFocused) return;
    const cycle = Animated.timing(progress, { toValue: 1, duration, easing: Easing.linear, useNativeDriver: true });
    const animation = Animated.loop(cycle);
    const timer = setTimeout(() => animation.start(), delay);
    return () => {
      clearTimeout(timer);
      animation.reset();
    };
  }, [progress, duration, delay, isFocused]);

  const animateProperty = (property: 'scale' | 'opacity' | 'x' | 'zIndex') =>
    progress.interpolate({
      inputRange: frames.map(({ offset }) => offset),
      outputRange: frames.map((frame) => frame[property] ?? 0),
    });
  const transform = [{ translateX: animateProperty('x') }, { scale: animateProperty('scale') }];
  const hasZIndex = frames[0]?.zIndex !== undefined;
  return (
    <Animated.View
      style={[
        style,
        { opacity: animateProperty('opacity'), transform },
        hasZIndex && { zIndex: animateProperty('zIndex') },
      ]}
    >
      {children}
    </Animated.View>
  );
}
