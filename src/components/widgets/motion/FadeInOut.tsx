import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { Animated, type StyleProp, type ViewStyle } from 'react-native';

import { useNativeDriver } from '@/platform/motion';

type Props = {
  isVisible: boolean;
  /** While the children fade in, they slide up by this distance, in points. With a negative value, they slide down. */
  hiddenOffset?: number;
  /** Delays the fade-in, in milliseconds. */
  delay?: number;
  duration?: number;
  /** If this value changes while the children are visible, `onShown` is called again. */
  content?: unknown;
  onShown?: () => void;
  onHidden?: () => void;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

/** Fades its children in and out. Unmounts them after they have faded out. */
export function FadeInOut(props: Props) {
  const { isVisible, hiddenOffset = 0, delay = 0, duration = 250, content, onShown, onHidden, style, children } = props;
  const [progress] = useState(() => new Animated.Value(0));
  const [isMounted, setIsMounted] = useState(isVisible);
  // Mount the children before they fade in. After the fade-out, `handleAnimationEnd` unmounts them.
  if (isVisible && !isMounted) setIsMounted(true);

  const handleAnimationEnd = useEffectEvent(() => {
    if (isVisible) {
      onShown?.();
      return;
    }
    setIsMounted(false);
    onHidden?.();
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: new `content` must call `onShown` again
  useEffect(() => {
    if (!isMounted) return;
    const animation = Animated.timing(progress, {
      toValue: isVisible ? 1 : 0,
      duration,
      delay: isVisible ? delay : 0,
      useNativeDriver,
    });
    animation.start(({ finished }) => {
      if (finished) handleAnimationEnd();
    });
    return () => animation.stop();
  }, [isMounted, isVisible, content]);

  if (!isMounted) return null;
  const translateY = progress.interpolate({ inputRange: [0, 1], outputRange: [hiddenOffset, 0] });
  return <Animated.View style={[style, { opacity: progress, transform: [{ translateY }] }]}>{children}</Animated.View>;
}
