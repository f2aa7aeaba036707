import { Animated, Easing } from 'react-native';

import { useNativeDriver } from '@/platform/motion';

type AnimationOptions = { toValue: number; durationMs: number; easing?: (progress: number) => number };

const standardEasing = Easing.bezier(0.4, 0, 0.2, 1);
/** Moves a little further than the target value, and then back. */
export const overshootEasing = Easing.bezier(0.25, 1.25, 0.5, 1);

export const createAnimation = (
  animatedValue: Animated.Value,
  { toValue, durationMs, easing = standardEasing }: AnimationOptions,
) => Animated.timing(animatedValue, { toValue, duration: durationMs, easing, useNativeDriver });
