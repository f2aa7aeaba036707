import { Animated, Easing } from 'react-native';

import { useNativeDriver } from '@/platform/motion';

type Curve = [number, number, number, number];

const gentle: Curve = [0.25, 0.1, 0.25, 1];

const to = (value: Animated.Value, toValue: number, duration: number, curve: Curve, delay = 0) =>
  Animated.timing(value, {
    toValue,
    duration,
    delay,
    easing: Easing.bezier(...curve),
    useNativeDriver,
  });

export const PulseAnimation = {
  notificationBadge: (scale: Animated.Value) =>
    Animated.sequence([
      to(scale, 0.75, 400, [0.4, 0, 0.6, 1], 500),
      to(scale, 1.3, 250, [0.5, 0, 0, 1]),
      to(scale, 1, 500, gentle),
    ]),
};

/** The entrance of the baby card; started together, the details end last. */
export const CardAnimation = {
  animTranslateY: (value: Animated.Value) => to(value, 1, 400, [0.4, 0, 0.2, 1], 100),
  animIconBreathe: (value: Animated.Value) =>
    Animated.sequence([
      to(value, 1.1, 400, gentle, 100),
      to(value, 0.85, 400, [0.5, 0, 0.5, 1]),
      to(value, 1, 700, gentle),
    ]),
  animTranslateX: (value: Animated.Value) => to(value, 1, 1200, [0.25, 0, 0.25, 1], 500),
  animDetailOpacity: (value: Animated.Value) => to(value, 1, 900, [0, 1, 1, 1], 900),
};
