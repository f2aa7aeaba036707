import type { ReactNode } from 'react';
import { type GestureResponderEvent, View } from 'react-native';

import { isStalePress } from './stalePress';

export { notifyScreenChange } from './stalePress';

const isForeignTouch = ({ nativeEvent: { pageX, pageY, timestamp } }: GestureResponderEvent) =>
  isStalePress({ x: pageX, y: pageY, time: timestamp });

/** Keeps from a new page what was meant for the one before: a touch that waited for it, and half of a double tap. */
export function DoubleTapGuard({ children }: { children: ReactNode }) {
  return (
    <View style={{ flex: 1 }} onStartShouldSetResponderCapture={isForeignTouch}>
      {children}
    </View>
  );
}
