import { type ReactNode, useEffect, useState } from 'react';
import { Animated, Easing, type StyleProp, type ViewStyle } from 'react-native';

import { useIsFocused } from '@/core/hooks/useIsFocused';
import { useNativeDriver } from '@/platform/motion';

const turns = [0, -3, -3, -3, 3, -3, 3, -3, 3, 3, 0];
const turning = { inputRange: turns.map((_, step) => step / 10), outputRange: turns.map((turn) => `${turn}deg`) };
const swelling = { inputRange: [0, 0.1, 0.2, 0.3, 0.9, 1], outputRange: [1, 0.9, 0.9, 1.1, 1.1, 1] };
const easing = Easing.bezier(0.22, 1, 0.36, 1);

type Props = { delay?: number; duration?: number; containerStyle?: StyleProp<ViewStyle>; children: ReactNode };

/** Wobbles what it holds, again and again. */
export function Tada({ delay = 1500, duration = 3000, containerStyle, children }: Props) {
  const [progress] = useState(() => new Animated.Value(0));
  const isFocused = useIsFocused();
  useEffect(() => {
    if (!isFocused) return;
    const wobble = Animated.timing(progress, { toValue: 1, delay, duration, easing, useNativeDriver });
    // In a sequence it waits before every round; a bare native loop would wait only once.
    const motion = Animated.loop(Animated.sequence([wobble]));
    motion.start();
    return () => {
      motion.stop();
      progress.setValue(0);
    };
  }, [progress, delay, duration, isFocused]);

  const transform = [{ rotate: progress.interpolate(turning) }, { scale: progress.interpolate(swelling) }];
  return <Animated.View style={[containerStyle, { transform }]}>{children}</Animated.View>;
}
