import { type ReactNode, useEffect, useState } from 'react';
import { Animated, Easing, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

type Props = { isOpen: boolean; style?: StyleProp<ViewStyle>; children: ReactNode };

const easing = Easing.bezier(0, 1, 1, 1);

/** Opens to the height of its content, which keeps its own height meanwhile. */
export function Collapsible({ isOpen, style, children }: Props) {
  const [height] = useState(() => new Animated.Value(0));
  const [contentHeight, setContentHeight] = useState(0);
  const [isDrawn, setDrawn] = useState(isOpen);
  if (isOpen && !isDrawn) setDrawn(true);

  useEffect(() => {
    const toValue = isOpen ? contentHeight : 0;
    const motion = Animated.timing(height, { toValue, easing, duration: 300, useNativeDriver: false });
    motion.start(({ finished }) => finished && setDrawn(isOpen));
    return () => motion.stop();
  }, [height, isOpen, contentHeight]);

  return (
    <Animated.View style={[styles.clip, { height }]}>
      {isDrawn && (
        <View
          style={[styles.content, style]}
          onLayout={({ nativeEvent: { layout } }) => layout.height > 0 && setContentHeight(layout.height)}
        >
          {children}
        </View>
      )}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  clip: { overflow: 'hidden' },
  content: { position: 'absolute', top: 0, left: 0, right: 0 },
});
