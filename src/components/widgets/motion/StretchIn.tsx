import { type ReactNode, useEffect, useState } from 'react';
import { Animated, type StyleProp, type ViewStyle } from 'react-native';

import { useNativeDriver } from '@/platform/motion';

type Props = { style?: StyleProp<ViewStyle>; nativeID?: string; children?: ReactNode };

/** Lets what appears in the middle of a page grow to its height. It takes its whole place at once. */
export function StretchIn({ style, nativeID, children }: Props) {
  const [scaleY] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const motion = Animated.timing(scaleY, { toValue: 1, duration: 150, useNativeDriver });
    motion.start();
    return () => motion.stop();
  }, [scaleY]);
  return (
    <Animated.View nativeID={nativeID} style={[style, { transform: [{ scaleY }] }]}>
      {children}
    </Animated.View>
  );
}
