import { type ReactNode, useEffect, useState } from 'react';
import { Animated, type GestureResponderEvent, Pressable, StyleSheet, View } from 'react-native';

import { Theme } from '@/components/theme/Theme';
import { clamp } from '@/core/values';

export const HANDLE_HEIGHT = 24;

type Props = {
  /** From low to high. */
  possibleHeights: number[];
  /** The index of the current height in `possibleHeights`. */
  index: number;
  onChange: (index: number) => void;
  contentAbove?: ReactNode;
  children: ReactNode;
};

/** Shorter movements are a press, not a drag. */
const minDragDistance = 8;

/** A bottom sheet that the patient can drag or press at its handle. The content behind the sheet stays usable. */
export function PullSheet({ possibleHeights, index, onChange, contentAbove, children }: Props) {
  const targetHeight = possibleHeights[index] ?? 0;
  const [height] = useState(() => new Animated.Value(targetHeight));
  const [drag] = useState({ startY: 0 });
  const [isDragging, setIsDragging] = useState(false);

  useEffect(() => {
    if (isDragging) return;
    const animation = Animated.timing(height, { toValue: targetHeight, duration: 200, useNativeDriver: false });
    animation.start();
    return () => animation.stop();
  }, [height, targetHeight, isDragging]);

  const getDragHeight = ({ nativeEvent }: GestureResponderEvent) => {
    const draggedHeight = targetHeight + drag.startY - nativeEvent.pageY;
    return clamp(draggedHeight, Math.min(...possibleHeights), Math.max(...possibleHeights));
  };

  const endDrag = (event: GestureResponderEvent) => {
    const distances = possibleHeights.map((possibleHeight) => Math.abs(possibleHeight - getDragHeight(event)));
    const nearestIndex = distances.indexOf(Math.min(...distances));
    onChange(nearestIndex);
    // In browsers, the end of a mouse drag also triggers `onPress`, so `isDragging` stays true a moment longer.
    setTimeout(() => setIsDragging(false));
  };

  const lastIndex = possibleHeights.length - 1;
  const isExpanded = index === lastIndex;
  const toggleSheet = () => {
    if (!isDragging) onChange(isExpanded ? 0 : lastIndex);
  };

  return (
    <View style={styles.container}>
      {contentAbove}
      <Animated.View style={[styles.sheet, { height }]}>
        {targetHeight > 0 && (
          <View
            onStartShouldSetResponderCapture={({ nativeEvent }) => {
              drag.startY = nativeEvent.pageY;
              return false;
            }}
            onMoveShouldSetResponderCapture={({ nativeEvent }) =>
              Math.abs(nativeEvent.pageY - drag.startY) > minDragDistance
            }
            onResponderGrant={() => setIsDragging(true)}
            onResponderMove={(event) => height.setValue(getDragHeight(event))}
            onResponderRelease={endDrag}
            onResponderTerminate={endDrag}
            onResponderTerminationRequest={() => false}
          >
            <Pressable
              role="button"
              aria-label={isExpanded ? 'Lower the sheet' : 'Raise the sheet'}
              onPress={toggleSheet}
              style={styles.handle}
            >
              <View style={styles.grip} />
            </Pressable>
          </View>
        )}
        {children}
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  container: { position: 'absolute', left: 0, right: 0, bottom: 0, pointerEvents: 'box-none' },
  sheet: {
    overflow: 'hidden',
    borderTopLeftRadius: 16,
    borderTopRightRadius: 16,
    backgroundColor: 'white',
    boxShadow: '0px -2px 12px rgba(0, 0, 0, 0.15)',
  },
  handle: { height: HANDLE_HEIGHT, alignItems: 'center', justifyContent: 'center', userSelect: 'none' },
  grip: { width: 32, height: 4, borderRadius: 2, backgroundColor: Theme.Colors.brand.gray200 },
});
