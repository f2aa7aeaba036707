import { useEffect, useEffectEvent, useState } from 'react';
import { Animated, type LayoutChangeEvent } from 'react-native';

import { CardAnimation } from '../onboarding/animations';

export type CardAnimationProps = {
  /** True until the animation starts. Until then, the card only shows the picture of a baby in its center. */
  isWaiting: boolean;
  shouldAnimate: boolean;
  /** This function is also called if the animation is stopped early. */
  onAnimationComplete: () => void;
};

export const cardPadding = 16;
export const pictureSize = 76;

/** Moves the picture from the center of the card to its normal position, and then fades in the rest of the card. */
export function useCardAnimation({ isWaiting, shouldAnimate, onAnimationComplete }: CardAnimationProps) {
  const [cardSize, setCardSize] = useState({ width: 0, height: 0 });
  const [{ xProgress, yProgress, opacity, pictureScale }] = useState(() => {
    const createProgress = () => new Animated.Value(isWaiting ? 0 : 1);
    return {
      xProgress: createProgress(),
      yProgress: createProgress(),
      opacity: createProgress(),
      pictureScale: new Animated.Value(1),
    };
  });

  useEffect(() => {
    for (const progress of [xProgress, yProgress, opacity]) progress.setValue(isWaiting ? 0 : 1);
    pictureScale.setValue(1);
  }, [isWaiting, xProgress, yProgress, opacity, pictureScale]);

  const handleAnimationEnd = useEffectEvent(onAnimationComplete);
  useEffect(() => {
    if (!shouldAnimate) return;
    const animation = Animated.parallel([
      CardAnimation.animTranslateX(xProgress),
      CardAnimation.animTranslateY(yProgress),
      CardAnimation.animIconBreathe(pictureScale),
      CardAnimation.animDetailOpacity(opacity),
    ]);
    animation.start(() => handleAnimationEnd());
    return () => animation.stop();
  }, [shouldAnimate, xProgress, yProgress, opacity, pictureScale]);

  const interpolate = (progress: Animated.Value, startValue: number, endValue: number) =>
    progress.interpolate({ inputRange: [0, 1], outputRange: [startValue, endValue] });
  const getCenterOffset = (cardLength: number) => cardLength / 2 - cardPadding - pictureSize / 2;
  const rotate = pictureScale.interpolate({ inputRange: [0.85, 1, 1.1], outputRange: ['3deg', '0deg', '-10deg'] });
  return {
    onLayout({ nativeEvent: { layout } }: LayoutChangeEvent) {
      if (layout.width > 0 && layout.height > 0) setCardSize(layout);
    },
    pictureStyle: {
      zIndex: 1,
      transform: [
        { translateX: interpolate(xProgress, getCenterOffset(cardSize.width), 0) },
        { translateY: interpolate(yProgress, getCenterOffset(cardSize.height), 0) },
        { scale: pictureScale },
        { rotate },
      ],
    },
    contentStyle: { opacity, transform: [{ translateX: interpolate(opacity, -32, 1) }] },
    buttonStyle: { opacity, transform: [{ translateY: interpolate(opacity, 8, 1) }] },
  };
}
