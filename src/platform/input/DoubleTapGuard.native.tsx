import type { ReactNode } from 'react';
import { type GestureResponderEvent, View } from 'react-native';

import { isStalePress } from './stalePress';

export { ignorePressesForPreviousScreen } from './stalePress';

const isStaleTouch = ({ nativeEvent: { pageX, pageY, timestamp } }: GestureResponderEvent) =>
  isStalePress({ x: pageX, y: pageY, time: timestamp });

/** Ignores presses on a new screen that were meant for the previous one, such as the second press of a double press. */
export function DoubleTapGuard({ children }: { children: ReactNode }) {
  return (
    // If `isStaleTouch` returns true, the content doesn't get the touch.
    <View style={{ flex: 1 }} onStartShouldSetResponderCapture={isStaleTouch}>
      {children}
    </View>
  );
}
