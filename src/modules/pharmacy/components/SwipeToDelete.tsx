import Trash from '@tabler/icons/outline/trash.svg';
import { type ReactNode, useState } from 'react';
import { Animated, PanResponder, StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Theme } from '@/components/theme/Theme';
import { clamp } from '@/core/values';
import { useNativeDriver } from '@/platform/motion';

const buttonWidth = 100;
/** Shorter movements are a press, not a swipe. */
const minSwipeDistance = 10;

const closedOffset = 0;
const openOffset = -buttonWidth;

/** A row that shows a delete button when the patient swipes it to the left. */
export function SwipeToDelete({ onDelete, children }: { onDelete: () => void; children: ReactNode }) {
  const [isButtonVisible, setIsButtonVisible] = useState(false);
  const [isSwiping, setIsSwiping] = useState(false);
  const [{ translateX, panResponder, slideRowTo }] = useState(() => {
    const translateX = new Animated.Value(closedOffset);
    let restingOffset = closedOffset;

    const slideRowTo = (offset: number) => {
      restingOffset = offset;
      // In browsers, the end of a mouse drag also triggers `onPress`, so the row ignores presses a moment longer.
      setTimeout(() => setIsSwiping(false));
      Animated.timing(translateX, { toValue: offset, duration: 150, useNativeDriver }).start(({ finished }) => {
        if (finished) setIsButtonVisible(offset !== closedOffset);
      });
    };

    const panResponder = PanResponder.create({
      onMoveShouldSetPanResponderCapture: (_event, { dx, dy }) => {
        const isHorizontal = Math.abs(dx) > 2 * Math.abs(dy);
        return isHorizontal && Math.abs(dx) > minSwipeDistance;
      },
      onPanResponderGrant() {
        setIsButtonVisible(true);
        setIsSwiping(true);
      },
      onPanResponderMove: (_event, { dx }) => translateX.setValue(clamp(restingOffset + dx, openOffset, closedOffset)),
      onPanResponderRelease: (_event, { dx }) => {
        const isMoreThanHalfOpen = restingOffset + dx < openOffset / 2;
        slideRowTo(isMoreThanHalfOpen ? openOffset : closedOffset);
      },
      onPanResponderTerminate: () => slideRowTo(restingOffset),
      onPanResponderTerminationRequest: () => false,
    });
    return { translateX, panResponder, slideRowTo };
  });

  const handleDelete = () => {
    slideRowTo(closedOffset);
    onDelete();
  };
  const iconTranslateX = translateX.interpolate({
    inputRange: [openOffset, closedOffset],
    outputRange: [0, buttonWidth / 2],
  });

  return (
    <View style={styles.container} {...panResponder.panHandlers}>
      {isButtonVisible && (
        <Touchable aria-label="Delete" onPress={handleDelete} style={styles.deleteButton}>
          <Animated.View style={{ transform: [{ translateX: iconTranslateX }] }}>
            <Trash width={28} height={28} color="white" strokeWidth={1.5} />
          </Animated.View>
        </Touchable>
      )}
      <Animated.View style={[styles.row, isSwiping && styles.withoutPresses, { transform: [{ translateX }] }]}>
        {children}
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  container: { overflow: 'hidden', userSelect: 'none' },
  row: { backgroundColor: 'white' },
  withoutPresses: { pointerEvents: 'none' },
  deleteButton: {
    position: 'absolute',
    top: 0,
    right: 0,
    bottom: 0,
    width: buttonWidth,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Theme.Colors.brand.crimson,
  },
});
