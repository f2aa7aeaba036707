import { type ReactNode, useEffect, useState } from 'react';
import { Animated, type GestureResponderEvent, Pressable, StyleSheet, View } from 'react-native';

import { Theme } from '@/components/theme/Theme';
import { clamp } from '@/core/values';

export const HANDLE_HEIGHT = 24;

type Props = {
  /** The heights at which it can rest, from low to high. */
  stops: number[];
  index: number;
  onChange: (index: number) => void;
  /** Rides on the sheet's upper edge. */
  above?: ReactNode;
  children: ReactNode;
};

/** A finger that moves less wants to press. */
const slack = 8;

/** A sheet at the foot of its screen, pulled by its handle. What lies beside it stays usable. */
export function PullSheet({ stops, index, onChange, above, children }: Props) {
  const resting = stops[index] ?? 0;
  const [height] = useState(() => new Animated.Value(resting));
  const [touch] = useState({ from: 0 });
  const [isHeld, setIsHeld] = useState(false);

  useEffect(() => {
    if (isHeld) return;
    const motion = Animated.timing(height, { toValue: resting, duration: 200, useNativeDriver: false });
    motion.start();
    return () => motion.stop();
  }, [height, resting, isHeld]);

  const heightAt = ({ nativeEvent }: GestureResponderEvent) =>
    clamp(resting + touch.from - nativeEvent.pageY, Math.min(...stops), Math.max(...stops));
  const letGo = (event: GestureResponderEvent) => {
    const distances = stops.map((stop) => Math.abs(stop - heightAt(event)));
    onChange(distances.indexOf(Math.min(...distances)));
    // A browser takes the end of a drag by mouse for a press, too.
    setTimeout(() => setIsHeld(false));
  };
  const isAtTop = index === stops.length - 1;

  return (
    <View style={styles.place}>
      {above}
      <Animated.View style={[styles.sheet, { height }]}>
        {resting > 0 && (
          <View
            onStartShouldSetResponderCapture={({ nativeEvent }) => {
              touch.from = nativeEvent.pageY;
              return false;
            }}
            onMoveShouldSetResponderCapture={({ nativeEvent }) => Math.abs(nativeEvent.pageY - touch.from) > slack}
            onResponderGrant={() => setIsHeld(true)}
            onResponderMove={(event) => height.setValue(heightAt(event))}
            onResponderRelease={letGo}
            onResponderTerminate={letGo}
            onResponderTerminationRequest={() => false}
          >
            <Pressable
              role="button"
              aria-label={isAtTop ? 'Lower the sheet' : 'Raise the sheet'}
              onPress={() => isHeld || onChange(isAtTop ? 0 : stops.length - 1)}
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
  place: { position: 'absolute', left: 0, right: 0, bottom: 0, pointerEvents: 'box-none' },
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
