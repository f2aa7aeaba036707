import { useLayoutEffect, useRef } from 'react';
import { Easing, View } from 'react-native';

import { useIsFocused } from '@/core/hooks/useIsFocused';

import { CYCLE, combAngle, progressSteps, turnAngle } from './arcMotion';
import type { TurningProps } from './Turning.types';

const pace = Easing.inOut(Easing.ease);

const keyframesOf = (angle: (progress: number) => number) =>
  progressSteps.map((time) => ({ transform: `rotate(${angle(pace(time)).toFixed(2)}deg)` }));

const keyframes = { turn: keyframesOf(turnAngle), comb: keyframesOf(combAngle) };

/** The browser runs the motion, so it goes on while the page's script is busy. */
export function Spinning({ motion, size, raisedBy = 0, children }: TurningProps) {
  const box = useRef<HTMLElement>(null);
  const isFocused = useIsFocused();
  useLayoutEffect(() => {
    if (!isFocused) return;
    const running = box.current?.animate?.(keyframes[motion], {
      duration: CYCLE,
      iterations: Number.POSITIVE_INFINITY,
    });
    return () => running?.cancel();
  }, [motion, isFocused]);
  return (
    <View ref={box as never} style={{ width: size, height: size, marginTop: -raisedBy }}>
      {children}
    </View>
  );
}
