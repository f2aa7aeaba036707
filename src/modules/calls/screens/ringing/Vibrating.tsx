import { type ReactNode, useEffect, useState } from 'react';
import { Animated, Easing } from 'react-native';

import { useNativeDriver } from '@/platform/motion';

const shake = {
  inputRange: [0, 0.06, 0.12, 0.18, 0.24, 0.3, 0.36, 1],
  outputRange: [0, -14, 14, -14, 14, -8, 0, 0].map((degrees) => `${degrees}deg`),
};

/** Shakes its child, rests, and shakes it again. */
export function Vibrating({ children }: { children: ReactNode }) {
  const [progress] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const round = { toValue: 1, duration: 1500, easing: Easing.linear, useNativeDriver };
    const motion = Animated.loop(Animated.timing(progress, round));
    motion.start();
    return () => motion.stop();
  }, [progress]);
  return <Animated.View style={{ transform: [{ rotate: progress.interpolate(shake) }] }}>{children}</Animated.View>;
}
