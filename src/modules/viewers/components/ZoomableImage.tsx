import { Image } from 'expo-image';
import { useState } from 'react';
import { Animated, type GestureResponderEvent, PanResponder, StyleSheet, View } from 'react-native';

import { clamp } from '@/core/values';

type Props = { uri: string; onLoad?: () => void; onError?: (error: unknown) => void };

const maxScale = 3;
const doubleTapScale = 2;
const doubleTapMs = 300;
const maxTapMovementPx = 10;

/** An image that the patient can zoom with two fingers or a double tap. */
export function ZoomableImage({ uri, onLoad, onError }: Props) {
  const [zoom] = useState(createZoom);
  return (
    <View style={styles.frame} onLayout={({ nativeEvent }) => zoom.setFrameSize(nativeEvent.layout)} {...zoom.handlers}>
      <Animated.View style={[styles.image, { transform: zoom.transform }]}>
        <Image
          accessibilityLabel="Picture"
          source={{ uri }}
          contentFit="contain"
          // Medical files must not stay in the disk cache of images.
          cachePolicy="memory"
          onLoad={onLoad}
          onError={onError}
          style={styles.image}
        />
      </Animated.View>
    </View>
  );
}

/** Returns the point between the first two fingers, and their distance. With one finger, the distance is 0. */
function measureTouch({ nativeEvent: { touches } }: GestureResponderEvent) {
  const [firstFinger] = touches;
  if (!firstFinger) return undefined;
  const secondFinger = touches[1] ?? firstFinger;
  return {
    x: (firstFinger.pageX + secondFinger.pageX) / 2,
    y: (firstFinger.pageY + secondFinger.pageY) / 2,
    fingerDistance: Math.hypot(firstFinger.pageX - secondFinger.pageX, firstFinger.pageY - secondFinger.pageY),
    fingerCount: touches.length,
  };
}

/** Creates the touch handlers of an image, and the animated `transform` that they change. */
function createZoom() {
  const animatedScale = new Animated.Value(1);
  const animatedOffset = new Animated.ValueXY();
  let frameSize = { width: 0, height: 0 };
  let scale = 1;
  let offset = { x: 0, y: 0 };
  let previousTouch: ReturnType<typeof measureTouch>;
  let previousTapTime = 0;

  /** Zooms and moves the image, but only so far that the enlarged image still fills the frame. */
  function moveImage({ newScale, deltaX = 0, deltaY = 0 }: { newScale: number; deltaX?: number; deltaY?: number }) {
    const previousScale = scale;
    scale = clamp(newScale, 1, maxScale);
    const growth = scale / previousScale;
    const maxOffsetX = (frameSize.width * (scale - 1)) / 2;
    const maxOffsetY = (frameSize.height * (scale - 1)) / 2;
    offset = {
      x: clamp(offset.x * growth + deltaX, -maxOffsetX, maxOffsetX),
      y: clamp(offset.y * growth + deltaY, -maxOffsetY, maxOffsetY),
    };
    animatedScale.setValue(scale);
    animatedOffset.setValue(offset);
  }

  const { panHandlers } = PanResponder.create({
    onStartShouldSetPanResponder: () => true,
    onPanResponderGrant(event) {
      previousTouch = measureTouch(event);
    },
    onPanResponderMove(event) {
      const touch = measureTouch(event);
      // When a finger is added or lifted, the point between the fingers jumps. The image must not jump too.
      if (previousTouch && touch?.fingerCount === previousTouch.fingerCount) {
        const isPinch = previousTouch.fingerDistance > 0;
        moveImage({
          newScale: isPinch ? (scale * touch.fingerDistance) / previousTouch.fingerDistance : scale,
          deltaX: touch.x - previousTouch.x,
          deltaY: touch.y - previousTouch.y,
        });
      }
      previousTouch = touch;
    },
    onPanResponderRelease(_, { dx, dy }) {
      const isTap = Math.hypot(dx, dy) < maxTapMovementPx && previousTouch?.fingerCount === 1;
      const isDoubleTap = isTap && Date.now() - previousTapTime < doubleTapMs;
      const isFirstTap = isTap && !isDoubleTap;
      previousTapTime = isFirstTap ? Date.now() : 0;
      if (isDoubleTap) moveImage({ newScale: scale > 1 ? 1 : doubleTapScale });
    },
  });

  return {
    handlers: panHandlers,
    transform: [{ translateX: animatedOffset.x }, { translateY: animatedOffset.y }, { scale: animatedScale }],
    setFrameSize(newSize: typeof frameSize) {
      frameSize = newSize;
    },
  };
}

const styles = StyleSheet.create({
  frame: { flex: 1, overflow: 'hidden', userSelect: 'none' },
  image: { flex: 1, pointerEvents: 'none' },
});
