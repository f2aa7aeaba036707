import { type ReactNode, useEffect, useState } from 'react';
import { Animated, Easing, type StyleProp, type ViewStyle } from 'react-native';

import { useIsFocused } from '@/core/hooks/useIsFocused';
import { useNativeDriver } from '@/platform/motion';

/** The rotation in degrees at the start of the animation and after each tenth of it. */
const angles = [0, -3, -3, -3, 3, -3, 3, -3, 3, 3, 0];
const rotation = {
  inputRange: angles.map((_, index) => index / 10),
  outputRange: angles.map((angle) => `${angle}deg`),
};
const scaling = { inputRange: [0, 0.1, 0.2, 0.3, 0.9, 1], outputRange: [1, 0.9, 0.9, 1.1, 1.1, 1] };
const easing = Easing.bezier(0.22, 1, 0.36, 1);

type Props = { delay?: number; duration?: number; containerStyle?: StyleProp<ViewStyle>; children: ReactNode };

/** Draws attention to the children: shakes and enlarges them repeatedly. */
export function Tada({ delay = 1500, duration = 3000, containerStyle, children }: Props) {
  const [progress] = useState(() => new Animated.Value(0));
  const isFocused = useIsFocused();
  useEffect(() => {
    if (!isFocused) return;
    const shake = Animated.timing(progress, { toValue: 1, delay, duration, easing, useNativeDriver });
    // Without the sequence, a native loop would only apply the delay once.
    const animation = Animated.loop(Animated.sequence([shake]));
    animation.start();
    return () => {
      animation.stop();
      progress.setValue(0);
    };
  }, [progress, delay, duration, isFocused]);

  const transform = [{ rotate: progress.interpolate(rotation) }, { scale: progress.interpolate(scaling) }];
  return <Animated.View style={[containerStyle, { transform }]}>{children}</Animated.View>;
}
