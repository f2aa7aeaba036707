import { useEffect, useState } from 'react';
import { Animated, type StyleProp, type ViewStyle } from 'react-native';
import Svg, { Path } from 'react-native-svg';

import { overshooting, runTo } from './motion';

type Props = {
  size?: number;
  fill?: string;
  delayMs?: number;
  animationReps?: number;
  maxScale?: number;
  style?: StyleProp<ViewStyle>;
};

/** A star that rises into its place and twinkles. */
export function AnimatedStar({ size = 0, fill, delayMs = 0, animationReps = 3, maxScale = 1.3, style }: Props) {
  const [{ scale, opacity, translateY }] = useState(() => ({
    scale: new Animated.Value(0),
    opacity: new Animated.Value(0),
    translateY: new Animated.Value(0.4 * size),
  }));

  useEffect(() => {
    const twinkle = () => [runTo(scale, 0.7, 200), runTo(scale, maxScale, 400, overshooting), runTo(scale, 1, 300)];
    const motion = Animated.parallel([
      Animated.sequence(Array.from({ length: animationReps }, twinkle).flat()),
      runTo(translateY, 0, 500),
      runTo(opacity, 1, 400),
    ]);
    const timer = setTimeout(() => motion.start(), delayMs);
    return () => {
      clearTimeout(timer);
      motion.stop();
    };
  }, [scale, opacity, translateY, delayMs, animationReps, maxScale]);

  return (
    <Animated.View aria-hidden style={[style, { opacity, transform: [{ translateY }, { scale }] }]}>
      <Svg width={size} height={size} viewBox="0 0 24 24">
        <Path d="M12 0Q13.5 10.5 24 12Q13.5 13.5 12 24Q10.5 13.5 0 12Q10.5 10.5 12 0Z" fill={fill} />
      </Svg>
    </Animated.View>
  );
}

const stars = [
  { size: 16, delayMs: 250, fill: '#46EAA5', place: { left: 33, top: 2 } },
  { size: 4, delayMs: 750, fill: '#25CA85', place: { left: 47, top: -6 } },
  { size: 8, delayMs: 500, fill: '#46EAA5', place: { left: 69, bottom: -6 } },
  { size: 8, delayMs: 500, fill: '#50FFB5', place: { right: 33, top: -6 } },
  { size: 4, delayMs: 750, fill: '#46EAA5', place: { right: 44, bottom: -6 } },
];

/** A burst of them along the edges of the box that holds it. */
export const AnimatedStarGroup = () =>
  stars.map(({ place, ...star }) => (
    <AnimatedStar key={JSON.stringify(place)} {...star} style={{ position: 'absolute', ...place }} />
  ));
