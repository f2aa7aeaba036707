import { type ReactNode, useEffect, useState } from 'react';
import { Animated, type StyleProp, type ViewStyle } from 'react-native';

import { useNativeDriver } from '@/platform/motion';

type Props = { style?: StyleProp<ViewStyle>; nativeID?: string; children?: ReactNode };

/** Animates the height of its children when they appear. The views below move to their final position immediately. */
export function StretchIn({ style, nativeID, children }: Props) {
  const [scaleY] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const animation = Animated.timing(scaleY, { toValue: 1, duration: 150, useNativeDriver });
    animation.start();
    return () => animation.stop();
  }, [scaleY]);
  return (
    <Animated.View nativeID={nativeID} style={[style, { transform: [{ scaleY }] }]}>
      {children}
    </Animated.View>
  );
}
