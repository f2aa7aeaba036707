import { useState } from 'react';
import { Animated } from 'react-native';

import { useNativeDriver } from '@/platform/motion';

import type { TouchableProps } from '../buttons/Touchable';
import { ShadowPanel } from './ShadowPanel';

const PRESSED_SCALE = 0.97;

/** A panel that shrinks slightly while it is pressed. */
export function ScalingPanel(props: TouchableProps) {
  // The initializer function creates the animated value once, so it survives later renders.
  const [scale] = useState(() => new Animated.Value(1));
  const animateScale = (toValue: number) => {
    Animated.timing(scale, { toValue, duration: 100, useNativeDriver }).start();
  };
  // `props` come last, so a caller's own `onPressIn` or `onPressOut` replaces that half of the
  // animation. With an `activeOpacity` of 1, the panel doesn't also fade.
  return (
    <Animated.View style={{ transform: [{ scale }] }}>
      <ShadowPanel
        activeOpacity={1}
        onPressIn={() => animateScale(PRESSED_SCALE)}
        onPressOut={() => animateScale(1)}
        {...props}
      />
    </Animated.View>
  );
}
