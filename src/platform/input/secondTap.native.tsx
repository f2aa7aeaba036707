import type { ReactNode } from 'react';
import { type GestureResponderEvent, View } from 'react-native';

/** Two touches are a double tap within so many milliseconds and points. */
const doubleTap = { time: 500, reach: 40 };

let hasChanged = false;
let changedAt = Number.NEGATIVE_INFINITY;
let former = { pageX: 0, pageY: 0, timestamp: Number.NEGATIVE_INFINITY };

/** Another screen, dialog or page of a form lies under the finger now. */
export function noteScreenChange(): void {
  hasChanged = true;
  // By the clock that also dates the touches.
  changedAt = performance.now();
}

function isMeantForFormer({ nativeEvent: { pageX, pageY, timestamp } }: GestureResponderEvent): boolean {
  const isNear = Math.hypot(pageX - former.pageX, pageY - former.pageY) < doubleTap.reach;
  const isSecond = hasChanged && isNear && timestamp - former.timestamp < doubleTap.time;
  hasChanged = false;
  former = { pageX, pageY, timestamp };
  return isSecond || timestamp < changedAt;
}

/** Keeps from a new page what was meant for the one before: a touch that waited for it, and half of a double tap. */
export function SecondTapGuard({ children }: { children: ReactNode }) {
  return (
    <View style={{ flex: 1 }} onStartShouldSetResponderCapture={isMeantForFormer}>
      {children}
    </View>
  );
}
