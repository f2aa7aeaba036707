import { useEffect, useState } from 'react';
import { Animated } from 'react-native';

import { useIsFocused } from '@/core/hooks/useIsFocused';

import { CYCLE, combAngle, progressSteps, turnAngle } from './arcMotion';
import type { TurningProps } from './Turning.types';

const angles = { turn: turnAngle, comb: combAngle };

export function Spinning({ motion, size, raisedBy = 0, children }: TurningProps) {
  const [progress] = useState(() => new Animated.Value(0));
  const isFocused = useIsFocused();

  useEffect(() => {
    if (!isFocused) return;
    const cycle = Animated.timing(progress, { toValue: 1, duration: CYCLE, useNativeDriver: true });
    const animation = Animated.loop(cycle);
    // Not when it stops: setting the value of a view that has gone makes a native node that nothing drops.
    progress.setValue(0);
    animation.start();
    return () => animation.stop();
  }, [progress, isFocused]);

  const rotate = progress.interpolate({
    inputRange: progressSteps,
    outputRange: progressSteps.map((step) => `${angles[motion](step)}deg`),
  });
  return (
    <Animated.View style={{ width: size, height: size, marginTop: -raisedBy, transform: [{ rotate }] }}>
      {children}
    </Animated.View>
  );
}
