import { Animated, Easing } from 'react-native';

import { useNativeDriver } from '@/platform/motion';

const standardEasing = Easing.bezier(0.4, 0, 0.2, 1);
export const overshootEasing = Easing.bezier(0.25, 1.25, 0.5, 1);

export const animateTo = (value: Animated.Value, toValue: number, duration: number, easing = standardEasing) =>
  Animated.timing(value, { toValue, duration, easing, useNativeDriver });
