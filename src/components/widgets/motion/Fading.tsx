import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { Animated, type StyleProp, type ViewStyle } from 'react-native';

import { useNativeDriver } from '@/platform/motion';

type Props = {
  shown: boolean;
  /** Where the way in starts and the way out ends: points below the place, above it when negative. */
  slideFrom?: number;
  delay?: number;
  duration?: number;
  /** When it changes, `onShown` is called anew. */
  content?: unknown;
  onShown?: () => void;
  onGone?: () => void;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

/** Fades its children in and out, and draws them until they are gone. */
export function Fading(props: Props) {
  const { shown, slideFrom = 0, delay = 0, duration = 250, content, onShown, onGone, style, children } = props;
  const [progress] = useState(() => new Animated.Value(0));
  const [drawn, setDrawn] = useState(shown);
  if (shown && !drawn) setDrawn(true);

  const finish = useEffectEvent(() => {
    if (shown) return onShown?.();
    setDrawn(false);
    onGone?.();
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: new content is shown anew
  useEffect(() => {
    if (!drawn) return;
    const motion = Animated.timing(progress, {
      toValue: shown ? 1 : 0,
      duration,
      delay: shown ? delay : 0,
      useNativeDriver,
    });
    motion.start(({ finished }) => finished && finish());
    return () => motion.stop();
  }, [drawn, shown, content]);

  if (!drawn) return null;
  const translateY = progress.interpolate({ inputRange: [0, 1], outputRange: [slideFrom, 0] });
  return <Animated.View style={[style, { opacity: progress, transform: [{ translateY }] }]}>{children}</Animated.View>;
}
