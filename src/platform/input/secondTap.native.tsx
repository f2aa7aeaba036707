import type { ReactNode } from 'react';
import { type GestureResponderEvent, View } from 'react-native';

/** Two touches are a double tap within so many milliseconds and points. */
const doubleTap = { time: 500, reach: 40 };

let hasChanged = false;
let drawnAt = Number.NEGATIVE_INFINITY;
let former = { pageX: 0, pageY: 0, timestamp: Number.NEGATIVE_INFINITY };

/** By the clock that also dates the touches. */
const noteTime = () => {
  drawnAt = performance.now();
};

/** Another screen, dialog or page of a form lies under the finger now. */
export function noteScreenChange(): void {
  hasChanged = true;
  noteTime();
  requestAnimationFrame(noteTime);
}

function isMeantForFormer({ nativeEvent: { pageX, pageY, timestamp } }: GestureResponderEvent): boolean {
  const isNear = Math.hypot(pageX - former.pageX, pageY - former.pageY) < doubleTap.reach;
  const isSecond = hasChanged && isNear && timestamp - former.timestamp < doubleTap.time;
  hasChanged = false;
  former = { pageX, pageY, timestamp };
  return isSecond || timestamp < drawnAt;
}

/** Keeps from a new page what was meant for the one before: a touch that waited for it, and half of a double tap. */
export function SecondTapGuard({ children }: { children: ReactNode }) {
  return (
    <View style={{ flex: 1 }} onStartShouldSetResponderCapture={isMeantForFormer}>
      {children}
    </View>
  );
}
