import Trash from '@tabler/icons/outline/trash.svg';
import { type ReactNode, useState } from 'react';
import { Animated, PanResponder, StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Theme } from '@/components/theme/Theme';
import { clamp } from '@/core/values';
import { useNativeDriver } from '@/platform/motion';

const width = 100;
/** A finger that moves less wants to press. */
const slack = 10;

/** A row that uncovers a delete action when it is swiped to the left. */
export function SwipeToDelete({ onDelete, children }: { onDelete: () => void; children: ReactNode }) {
  const [isUncovered, setIsUncovered] = useState(false);
  const [isHeld, setIsHeld] = useState(false);
  const [{ shift, hand, settle }] = useState(() => {
    const shift = new Animated.Value(0);
    let rest = 0;
    const settle = (toValue: number) => {
      rest = toValue;
      // A browser takes the end of a drag by mouse for a press, too.
      setTimeout(() => setIsHeld(false));
      Animated.timing(shift, { toValue, duration: 150, useNativeDriver }).start(
        ({ finished }) => finished && setIsUncovered(toValue !== 0),
      );
    };
    const hand = PanResponder.create({
      onMoveShouldSetPanResponderCapture: (_, { dx, dy }) => Math.abs(dx) > Math.max(slack, 2 * Math.abs(dy)),
      onPanResponderGrant() {
        setIsUncovered(true);
        setIsHeld(true);
      },
      onPanResponderMove: (_, { dx }) => shift.setValue(clamp(rest + dx, -width, 0)),
      onPanResponderRelease: (_, { dx }) => settle(rest + dx < -width / 2 ? -width : 0),
      onPanResponderTerminate: () => settle(rest),
      onPanResponderTerminationRequest: () => false,
    });
    return { shift, hand, settle };
  });

  const remove = () => {
    settle(0);
    onDelete();
  };
  const follow = () => shift.interpolate({ inputRange: [-width, 0], outputRange: [0, width / 2] });

  return (
    <View style={styles.frame} {...hand.panHandlers}>
      {isUncovered && (
        <Touchable aria-label="Delete" onPress={remove} style={styles.action}>
          <Animated.View style={{ transform: [{ translateX: follow() }] }}>
            <Trash width={28} height={28} color="white" strokeWidth={1.5} />
          </Animated.View>
        </Touchable>
      )}
      <Animated.View style={[styles.row, isHeld && styles.held, { transform: [{ translateX: shift }] }]}>
        {children}
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { overflow: 'hidden', userSelect: 'none' },
  row: { backgroundColor: 'white' },
  held: { pointerEvents: 'none' },
  action: {
    position: 'absolute',
    top: 0,
    right: 0,
    bottom: 0,
    width,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Theme.Colors.brand.crimson,
  },
});
