import { Animated, Easing } from 'react-native';

import { useNativeDriver } from '@/platform/motion';

type BezierCurve = [number, number, number, number];
type AnimationOptions = { duration: number; curve: BezierCurve; delay?: number };

const gentleCurve: BezierCurve = [0.25, 0.1, 0.25, 1];

const animateTo = (animatedValue: Animated.Value, toValue: number, { duration, curve, delay = 0 }: AnimationOptions) =>
  Animated.timing(animatedValue, {
    toValue,
    duration,
    delay,
    easing: Easing.bezier(...curve),
    useNativeDriver,
  });

export const PulseAnimation = {
  notificationBadge: (scale: Animated.Value) =>
    Animated.sequence([
      animateTo(scale, 0.75, { duration: 400, curve: [0.4, 0, 0.6, 1], delay: 500 }),
      animateTo(scale, 1.3, { duration: 250, curve: [0.5, 0, 0, 1] }),
      animateTo(scale, 1, { duration: 500, curve: gentleCurve }),
    ]),
};

/** Start these animations together, because their delays are coordinated. */
export const CardAnimation = {
  animTranslateY: (progress: Animated.Value) =>
    animateTo(progress, 1, { duration: 400, curve: [0.4, 0, 0.2, 1], delay: 100 }),
  animIconBreathe: (scale: Animated.Value) =>
    Animated.sequence([
      animateTo(scale, 1.1, { duration: 400, curve: gentleCurve, delay: 100 }),
      animateTo(scale, 0.85, { duration: 400, curve: [0.5, 0, 0.5, 1] }),
      animateTo(scale, 1, { duration: 700, curve: gentleCurve }),
    ]),
  animTranslateX: (progress: Animated.Value) =>
    animateTo(progress, 1, { duration: 1200, curve: [0.25, 0, 0.25, 1], delay: 500 }),
  animDetailOpacity: (opacity: Animated.Value) =>
    animateTo(opacity, 1, { duration: 900, curve: [0, 1, 1, 1], delay: 900 }),
};
