import { useEffect, useEffectEvent, useState } from 'react';
import { Animated, type LayoutChangeEvent } from 'react-native';

import { CardAnimation } from '../onboarding/animations';

export type Entrance = {
  /** The picture stands alone in the middle. */
  isWaiting: boolean;
  shouldAnimate: boolean;
  /** Also when it is cut short. */
  onAnimationComplete: () => void;
};

export const cardPadding = 16;
export const pictureSize = 76;

/** The styles of the card's three moving parts. */
export function useEntrance({ isWaiting, shouldAnimate, onAnimationComplete }: Entrance) {
  const [size, setSize] = useState({ width: 0, height: 0 });
  const [{ x, y, opacity, breath }] = useState(() => {
    const place = () => new Animated.Value(isWaiting ? 0 : 1);
    return { x: place(), y: place(), opacity: place(), breath: new Animated.Value(1) };
  });

  useEffect(() => {
    for (const value of [x, y, opacity]) value.setValue(isWaiting ? 0 : 1);
    breath.setValue(1);
  }, [isWaiting, x, y, opacity, breath]);

  const end = useEffectEvent(onAnimationComplete);
  useEffect(() => {
    if (!shouldAnimate) return;
    const entrance = Animated.parallel([
      CardAnimation.animTranslateX(x),
      CardAnimation.animTranslateY(y),
      CardAnimation.animIconBreathe(breath),
      CardAnimation.animDetailOpacity(opacity),
    ]);
    entrance.start(() => end());
    return () => entrance.stop();
  }, [shouldAnimate, x, y, opacity, breath]);

  const between = (value: Animated.Value, ...outputRange: number[]) =>
    value.interpolate({ inputRange: [0, 1], outputRange });
  const middleOf = (side: number) => side / 2 - cardPadding - pictureSize / 2;
  const rotate = breath.interpolate({ inputRange: [0.85, 1, 1.1], outputRange: ['3deg', '0deg', '-10deg'] });
  return {
    onLayout({ nativeEvent: { layout } }: LayoutChangeEvent) {
      if (layout.width > 0 && layout.height > 0) setSize(layout);
    },
    picture: {
      zIndex: 1,
      transform: [
        { translateX: between(x, middleOf(size.width), 0) },
        { translateY: between(y, middleOf(size.height), 0) },
        { scale: breath },
        { rotate },
      ],
    },
    content: { opacity, transform: [{ translateX: between(opacity, -32, 1) }] },
    buttons: { opacity, transform: [{ translateY: between(opacity, 8, 1) }] },
  };
}
