import { type ReactNode, useEffect, useState } from 'react';
import {
  Animated,
  Easing,
  type LayoutChangeEvent,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';

type Props = { isOpen: boolean; style?: StyleProp<ViewStyle>; children: ReactNode };

const easing = Easing.bezier(0, 1, 1, 1);

/** Expands or collapses the children with an animation when `isOpen` changes. Collapsed children are not mounted. */
export function Collapsible({ isOpen, style, children }: Props) {
  const [animatedHeight] = useState(() => new Animated.Value(0));
  const [contentHeight, setContentHeight] = useState(0);
  const [areChildrenMounted, setAreChildrenMounted] = useState(isOpen);
  // The children have to be mounted before `handleLayout` can measure their height.
  if (isOpen && !areChildrenMounted) setAreChildrenMounted(true);

  useEffect(() => {
    const targetHeight = isOpen ? contentHeight : 0;
    const animation = Animated.timing(animatedHeight, {
      toValue: targetHeight,
      easing,
      duration: 300,
      useNativeDriver: false,
    });
    animation.start(({ finished }) => {
      // Unmount the children after the closing animation.
      if (finished) setAreChildrenMounted(isOpen);
    });
    return () => animation.stop();
  }, [animatedHeight, isOpen, contentHeight]);

  function handleLayout({ nativeEvent: { layout } }: LayoutChangeEvent) {
    if (layout.height > 0) setContentHeight(layout.height);
  }

  return (
    <Animated.View style={[styles.container, { height: animatedHeight }]}>
      {areChildrenMounted && (
        <View style={[styles.content, style]} onLayout={handleLayout}>
          {children}
        </View>
      )}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  container: { overflow: 'hidden' },
  /** With an absolute position, the content keeps its full height while the height of the container is animated. */
  content: { position: 'absolute', top: 0, left: 0, right: 0 },
});
