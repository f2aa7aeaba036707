import { Easing, StyleSheet, View, type ViewStyle } from 'react-native';

import { CYCLE, combAngle, progressSteps, turnAngle } from './arcMotion';
import type { TurningProps } from './Turning.types';

const pace = Easing.inOut(Easing.ease);

const keyframes = (angle: (progress: number) => number) =>
  Object.fromEntries(
    progressSteps.map((time) => [
      `${(time * 100).toFixed(2)}%`,
      { transform: `rotate(${angle(pace(time)).toFixed(2)}deg)` },
    ]),
  );

// Keyframes go on turning while the page's script is busy. React Native's own types lack them.
const animated = (angle: (progress: number) => number) =>
  ({
    animationKeyframes: keyframes(angle),
    animationDuration: `${CYCLE}ms`,
    animationIterationCount: 'infinite',
    animationTimingFunction: 'linear',
  }) as ViewStyle;

const styles = StyleSheet.create({ turn: animated(turnAngle), comb: animated(combAngle) });

export function Turning({ motion, size, raisedBy = 0, children }: TurningProps) {
  return <View style={[styles[motion], { width: size, height: size, marginTop: -raisedBy }]}>{children}</View>;
}
