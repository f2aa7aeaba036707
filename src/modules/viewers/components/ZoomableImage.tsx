import { Image } from 'expo-image';
import { useState } from 'react';
import { Animated, type GestureResponderEvent, PanResponder, StyleSheet, View } from 'react-native';

import { clamp } from '@/core/values';

type Props = { uri: string; onLoad?: () => void; onError?: (failure: unknown) => void };

const maxScale = 3;
/** In milliseconds. */
const doubleTap = 300;

/** A picture that fills its parent. Two fingers or a double tap enlarge it, and one finger then moves it. */
export function ZoomableImage({ uri, onLoad, onError }: Props) {
  const [zoom] = useState(createZoom);
  return (
    <View style={styles.frame} onLayout={({ nativeEvent }) => zoom.resize(nativeEvent.layout)} {...zoom.handlers}>
      <Animated.View style={[styles.picture, { transform: zoom.transform }]}>
        <Image
          accessibilityLabel="Picture"
          source={{ uri }}
          contentFit="contain"
          // What a doctor sent stays out of the disk's cache.
          cachePolicy="memory"
          onLoad={onLoad}
          onError={onError}
          style={styles.picture}
        />
      </Animated.View>
    </View>
  );
}

function gripOf({ nativeEvent: { touches } }: GestureResponderEvent) {
  const [a, b = a] = touches;
  if (!a || !b) return undefined;
  const spread = Math.hypot(a.pageX - b.pageX, a.pageY - b.pageY);
  return { x: (a.pageX + b.pageX) / 2, y: (a.pageY + b.pageY) / 2, spread, fingers: touches.length };
}

function createZoom() {
  const drawn = { scale: new Animated.Value(1), shift: new Animated.ValueXY() };
  let size = { width: 0, height: 0 };
  let view = { scale: 1, x: 0, y: 0 };
  let grip: ReturnType<typeof gripOf>;
  let lastTap = 0;

  /** The picture's edges never come inside the frame. */
  const change = (wanted: number, dx = 0, dy = 0) => {
    const scale = clamp(wanted, 1, maxScale);
    const [across, down] = [(size.width * (scale - 1)) / 2, (size.height * (scale - 1)) / 2];
    const grown = scale / view.scale;
    view = { scale, x: clamp(view.x * grown + dx, -across, across), y: clamp(view.y * grown + dy, -down, down) };
    drawn.scale.setValue(scale);
    drawn.shift.setValue({ x: view.x, y: view.y });
  };

  const { panHandlers } = PanResponder.create({
    onStartShouldSetPanResponder: () => true,
    onPanResponderGrant(event) {
      grip = gripOf(event);
    },
    onPanResponderMove(event) {
      const next = gripOf(event);
      if (grip && next?.fingers === grip.fingers) {
        change(grip.spread ? (view.scale * next.spread) / grip.spread : view.scale, next.x - grip.x, next.y - grip.y);
      }
      grip = next;
    },
    onPanResponderRelease(_, { dx, dy }) {
      const isTap = Math.hypot(dx, dy) < 10 && grip?.fingers === 1;
      const isSecond = isTap && Date.now() - lastTap < doubleTap;
      lastTap = isTap && !isSecond ? Date.now() : 0;
      if (isSecond) change(view.scale > 1 ? 1 : 2);
    },
  });

  return {
    handlers: panHandlers,
    transform: [{ translateX: drawn.shift.x }, { translateY: drawn.shift.y }, { scale: drawn.scale }],
    resize(given: typeof size) {
      size = given;
    },
  };
}

const styles = StyleSheet.create({
  frame: { flex: 1, overflow: 'hidden', userSelect: 'none' },
  picture: { flex: 1, pointerEvents: 'none' },
});
