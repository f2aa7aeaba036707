import { useRef } from 'react';
import {
  ActivityIndicator,
  type GestureResponderEvent,
  type PointerEvent,
  type RefreshControlProps,
  StyleSheet,
  View,
} from 'react-native';

/** How far a list has to be pulled. */
const distance = 80;

/**
 * Pull to refresh for a list's `refreshControl` (the list's own `onRefresh` does nothing in a browser).
 * With a mouse, drag the list down.
 */
export function RefreshControl({ refreshing, onRefresh, enabled = true, style, children }: RefreshControlProps) {
  const frame = useRef<HTMLElement>(null);
  const start = useRef<Point | null>(null);

  const isAtTop = () => (frame.current?.firstElementChild?.scrollTop ?? 0) <= 0;
  const begin = (point?: Point) => {
    start.current = enabled && !refreshing && isAtTop() ? (point ?? null) : null;
  };
  const end = (point?: Point) => {
    const from = start.current;
    start.current = null;
    if (!from || !point || !isAtTop()) return;
    const down = point.clientY - from.clientY;
    if (down > distance && down > Math.abs(point.clientX - from.clientX)) onRefresh?.();
  };

  return (
    <View
      ref={frame as never}
      style={[styles.frame, style]}
      onTouchStart={(event) => begin(finger(event))}
      onTouchEnd={(event) => end(finger(event))}
      onPointerDown={(event) => begin(mouse(event))}
      onPointerUp={(event) => end(mouse(event))}
    >
      {children}
      {refreshing && (
        <View style={styles.indicator}>
          <View style={styles.disc}>
            <ActivityIndicator aria-label="Loading" />
          </View>
        </View>
      )}
    </View>
  );
}

type Point = { clientX: number; clientY: number };

const finger = (event: GestureResponderEvent) => (event.nativeEvent as unknown as TouchEvent).changedTouches[0];

const mouse = ({ nativeEvent }: PointerEvent) => (nativeEvent.pointerType === 'mouse' ? nativeEvent : undefined);

const styles = StyleSheet.create({
  // A mouse that pulls would mark the text.
  frame: { flexGrow: 1, flexShrink: 1, userSelect: 'none' },
  indicator: { position: 'absolute', top: 16, left: 0, right: 0, alignItems: 'center', pointerEvents: 'none' },
  disc: { padding: 10, borderRadius: 20, backgroundColor: 'white', boxShadow: '0 1px 4px rgba(0, 0, 0, 0.3)' },
});
