/*
 * Draws a four-pointed star and animates it with three values: scale, opacity and vertical offset.
 * They start together after `delayMs`, and the offset and opacity settle during the first twinkle
 * while the scale goes on. `AnimatedStarGroup` places five such stars around its parent.
 */
import { useEffect, useState } from 'react';
import { Animated, type StyleProp, type ViewStyle } from 'react-native';
import Svg, { Path } from 'react-native-svg';

import { createAnimation, overshootEasing } from './motion';

type Props = {
  size?: number;
  fill?: string;
  delayMs?: number;
  animationReps?: number;
  /** The scale at the peak of a twinkle. */
  maxScale?: number;
  style?: StyleProp<ViewStyle>;
};

/** A star that moves up, fades in and twinkles. */
export function AnimatedStar({ size = 0, fill, delayMs = 0, animationReps = 3, maxScale = 1.3, style }: Props) {
  const [scale] = useState(() => new Animated.Value(0));
  const [opacity] = useState(() => new Animated.Value(0));
  // The star starts lower by 40% of its size, so a star of size 10 rises by 4.
  const [translateY] = useState(() => new Animated.Value(0.4 * size));

  useEffect(() => {
    const createTwinkle = () => [
      createAnimation(scale, { toValue: 0.7, durationMs: 200 }),
      createAnimation(scale, { toValue: maxScale, durationMs: 400, easing: overshootEasing }),
      createAnimation(scale, { toValue: 1, durationMs: 300 }),
    ];
    // Each repetition adds three steps that last 900 ms together, so the default of 3 gives nine
    // steps and 2.7 seconds. The last step leaves the scale at 1. With 0 repetitions the scale
    // would stay at 0 and the star invisible.
    const twinkles = Array.from({ length: animationReps }, createTwinkle).flat();
    const animation = Animated.parallel([
      Animated.sequence(twinkles),
      createAnimation(translateY, { toValue: 0, durationMs: 500 }),
      createAnimation(opacity, { toValue: 1, durationMs: 400 }),
    ]);
    const timer = setTimeout(() => animation.start(), delayMs);
    // Both calls are needed: the first cancels a start that is still waiting, and the second ends
    // an animation that is already running.
    return () => {
      clearTimeout(timer);
      animation.stop();
    };
  }, [scale, opacity, translateY, delayMs, animationReps, maxScale]);

  // The offset comes before the scale in `transform`, so the scale doesn't shrink the distance
  // that the star moves.
  return (
    <Animated.View aria-hidden style={[style, { opacity, transform: [{ translateY }, { scale }] }]}>
      <Svg width={size} height={size} viewBox="0 0 24 24">
        <Path d="M12 0Q13.5 10.5 24 12Q13.5 13.5 12 24Q10.5 13.5 0 12Q10.5 10.5 12 0Z" fill={fill} />
      </Svg>
    </Animated.View>
  );
}

/**
 * Some stars have the same size and delay, so `AnimatedStarGroup` makes the React key from the
 * position, which must be unique.
 */
const stars = [
  { size: 16, delayMs: 250, fill: '#46EAA5', position: { left: 33, top: 2 } },
  { size: 4, delayMs: 750, fill: '#25CA85', position: { left: 47, top: -6 } },
  { size: 8, delayMs: 500, fill: '#46EAA5', position: { left: 69, bottom: -6 } },
  { size: 8, delayMs: 500, fill: '#50FFB5', position: { right: 33, top: -6 } },
  { size: 4, delayMs: 750, fill: '#46EAA5', position: { right: 44, bottom: -6 } },
];

/** Animated stars along the top and bottom edges of the parent view. */
export const AnimatedStarGroup = () =>
  stars.map(({ position, ...starProps }) => (
    <AnimatedStar key={JSON.stringify(position)} {...starProps} style={{ position: 'absolute', ...position }} />
  ));
