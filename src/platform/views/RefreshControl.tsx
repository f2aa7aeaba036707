/*
 * Wraps a list and watches where a touch or a mouse drag starts and ends. The start is remembered
 * only if a refresh is possible then, and the end decides whether the pull was long and steep
 * enough. The parent owns `refreshing`, which shows the spinner and blocks new pulls.
 */
import { useRef } from 'react';
import {
  ActivityIndicator,
  type GestureResponderEvent,
  type PointerEvent,
  type RefreshControlProps,
  StyleSheet,
  View,
} from 'react-native';

/** In pixels. */
const minPullDistance = 80;

/**
 * Pull to refresh in a browser, by touch or with a mouse. Pass this component to a list's `refreshControl`, because the
 * list's own `onRefresh` does nothing in a browser.
 */
export function RefreshControl({ refreshing, onRefresh, enabled = true, style, children }: RefreshControlProps) {
  const containerRef = useRef<HTMLElement>(null);
  // Null while no valid pull is in progress. It is a ref because a change needn't render anything.
  const pullStartRef = useRef<Point | null>(null);

  const isScrolledToTop = () => {
    // `ScrollView` passes itself as the child, and the spinner is rendered after it, so the list
    // is the first element. Elastic scrolling can make `scrollTop` negative, which still counts as
    // the top.
    const list = containerRef.current?.firstElementChild;
    return (list?.scrollTop ?? 0) <= 0;
  };
  const handlePullStart = (point: Point | undefined) => {
    const canRefresh = enabled && !refreshing && isScrolledToTop();
    pullStartRef.current = canRefresh && point ? point : null;
  };
  const handlePullEnd = (point: Point | undefined) => {
    const pullStart = pullStartRef.current;
    // Cleared before any check, so one pull can't refresh twice.
    pullStartRef.current = null;
    if (!pullStart || !point || !isScrolledToTop()) return;
    const distanceDown = point.clientY - pullStart.clientY;
    const distanceSideways = Math.abs(point.clientX - pullStart.clientX);
    // From (100, 200) to (110, 300) is 100 down and 10 sideways, so it refreshes. Exactly 80 down
    // doesn't.
    if (distanceDown > minPullDistance && distanceDown > distanceSideways) onRefresh?.();
  };

  return (
    <View
      ref={containerRef as never}
      style={[styles.container, style]}
      onTouchStart={(event) => handlePullStart(getTouchPoint(event))}
      onTouchEnd={(event) => handlePullEnd(getTouchPoint(event))}
      onPointerDown={(event) => handlePullStart(getMousePoint(event))}
      onPointerUp={(event) => handlePullEnd(getMousePoint(event))}
    >
      {children}
      {refreshing && (
        <View style={styles.indicatorRow}>
          <View style={styles.indicatorBackground}>
            <ActivityIndicator aria-label="Loading" />
          </View>
        </View>
      )}
    </View>
  );
}

type Point = { clientX: number; clientY: number };

/**
 * When a finger is lifted, it is no longer in `touches`, but `changedTouches` still has it.
 */
const getTouchPoint = (event: GestureResponderEvent): Point | undefined =>
  (event.nativeEvent as unknown as TouchEvent).changedTouches[0];

/**
 * Touches fire pointer events too, but their points come from the touch events.
 */
const getMousePoint = ({ nativeEvent }: PointerEvent): Point | undefined =>
  nativeEvent.pointerType === 'mouse' ? nativeEvent : undefined;

const styles = StyleSheet.create({
  // Without `userSelect`, dragging with a mouse would select the text.
  container: { flexGrow: 1, flexShrink: 1, userSelect: 'none' },
  indicatorRow: { position: 'absolute', top: 16, left: 0, right: 0, alignItems: 'center', pointerEvents: 'none' },
  indicatorBackground: {
    padding: 10,
    borderRadius: 20,
    backgroundColor: 'white',
    boxShadow: '0 1px 4px rgba(0, 0, 0, 0.3)',
  },
});
